import { Experiment } from '@/analytics/feature-flags';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { CountryCodes, validateIsGCC } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { GeolocationError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint, ReverseGeocodeModel } from '@/core/records/location';
import { to } from '@/core/result';
import { appDataReadAtom } from '@/state/app-init';
import { getCrossDomainToken, getSignedInCustomer } from '@/state/customer';

interface Pin {
  pin: GeoPoint;
  address: AddressModel;
  screenName: string;
}

const lower = (text: string | undefined): string => (text ?? '').toLowerCase();

async function checkPinOnServer({ pin, address, screenName }: Pin, deviceLocation: ReverseGeocodeModel | undefined): Promise<boolean> {
  const customer = getSignedInCustomer();
  const response = await Api.post<{ data?: { match?: unknown } }>({
    baseURL: apiEndpoints.getShippingLocationUrl({ customerId: customer?.id ?? '' }),
    endpoint: '',
    params: { screenName },
    authToken: getCrossDomainToken(),
    postData: {
      lat: pin.lat,
      lng: pin.lng,
      current_lat: deviceLocation?.lat ?? '',
      current_lng: deviceLocation?.lng ?? '',
      country: store.get(appDataReadAtom)?.country ?? '',
      pincode: address.postcode || '',
      city: lower(address.city),
    },
  });
  if (!response.data) {
    const extra = { data: response, customerId: customer?.id };
    logSentry({ message: 'Location validate API response error :: no data returned', level: 'info', extra });
  }
  return response.data?.match === 1;
}

/**
 * Returns whether a pin is plausible for an address. In the map experiment, the server decides, and an error counts as
 * no match. Without the experiment, the device must be in the pincode or city of the address, and the function throws if the
 * request for the device's address fails. The map then stays open, so that the customer can try again.
 */
export async function doesPinMatch(pin: Pin, locateDevice: () => Promise<ReverseGeocodeModel>): Promise<boolean> {
  const [error, deviceLocation] = await to(locateDevice());
  if (Experiment.mapExperiment.isNewVariant()) {
    const [, isMatch = false] = await to(checkPinOnServer(pin, deviceLocation));
    return isMatch;
  }
  // Don't throw if the device can't determine its position, because another attempt would probably fail, too.
  if (error && !(error instanceof GeolocationError)) throw error;
  const { address } = pin;
  if (deviceLocation?.countryCode === CountryCodes.IN) return String(deviceLocation.pincode) === address.postcode;
  return (
    validateIsGCC(deviceLocation?.countryCode) && [lower(deviceLocation?.city), lower(deviceLocation?.state)].includes(lower(address.city))
  );
}
