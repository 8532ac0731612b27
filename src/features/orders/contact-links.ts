import { device } from '@/platform/device';

const isIPhone = device.operatingSystem === 'ios';

/** Older iPhones open no address with blanks in it. */
const toDialled = (phone: string): string => phone.replace(/\s/g, '');
export const getRiderCallLink = (phone: string): string => `tel:${toDialled(phone)}`;
/** An iPhone asks before it dials, if it is told to. */
export const getCallLink = (phone: string): string => `${isIPhone ? 'telprompt' : 'tel'}:${toDialled(phone)}`;

export const getChatLink = (phone: string): string => `https://wa.me/${encodeURIComponent(phone)}`;

/** A place in the phone's maps. */
export function getMapLink({ name = '', lat, long }: { name?: string; lat: number | string; long: number | string }): string {
  const place = `${Number(lat)},${Number(long)}`;
  return isIPhone ? `maps://?q=${place}` : `geo:?q=loc:${place}(${encodeURIComponent(name)})&z=10`;
}
