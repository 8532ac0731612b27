import { device } from '@/platform/device';

const isIPhone = device.operatingSystem === 'ios';

/** Removes spaces, because older iPhones don't open a link that contains them. */
const toDialableNumber = (phone: string): string => phone.replace(/\s/g, '');
export const getRiderCallLink = (phone: string): string => `tel:${toDialableNumber(phone)}`;
/** On iOS, `telprompt:` asks for confirmation before dialling. */
export const getCallLink = (phone: string): string => `${isIPhone ? 'telprompt' : 'tel'}:${toDialableNumber(phone)}`;

export const getChatLink = (phone: string): string => `https://wa.me/${encodeURIComponent(phone)}`;

/** Returns a link that opens a position in the map app of the device. */
export function getMapLink({ name = '', lat, long }: { name?: string; lat: number | string; long: number | string }): string {
  const coordinates = `${Number(lat)},${Number(long)}`;
  return isIPhone ? `maps://?q=${coordinates}` : `geo:?q=loc:${coordinates}(${encodeURIComponent(name)})&z=10`;
}
