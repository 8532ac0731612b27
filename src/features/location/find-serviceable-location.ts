import { useCallback } from 'react';

import { validateIsGCC } from '@/core/constants';
import { getPincodeForGCC } from '@/core/location-rules';
import type { LocationInfo } from '@/core/records/location';
import { nullSafeToString } from '@/core/texts';

import { useCountryInfo, useGetStoreInfoFromPincode } from './localities';
import { useGetValidCityForReverseGeocodeData, useGetValidLocalityForReverseGeocodeData, useReverseGeocodeLocation } from './location-api';

/** The delivery location at the position of the device, or the reason why there is none. */
export type ServiceableLocationResult =
  | { kind: 'served'; location: LocationInfo }
  /** A store serves the city, but the customer has to select the locality. */
  | { kind: 'localityUnknown'; city: string; pincode: string }
  /** No store serves this city or this pincode. */
  | { kind: 'notServed'; pincode: string }
  | { kind: 'pincodeMissing' }
  | { kind: 'otherCountry'; country: string }
  | { kind: 'abroad' };

/**
 * Returns a function that reads the position of the device and finds the delivery location at this position. It throws if the
 * position or its address can't be determined.
 */
export function useFindServiceableLocation(countryCode: string): () => Promise<ServiceableLocationResult> {
  const locate = useReverseGeocodeLocation({ countryCode });
  const getCity = useGetValidCityForReverseGeocodeData(countryCode);
  const getLocality = useGetValidLocalityForReverseGeocodeData(countryCode);
  const getStore = useGetStoreInfoFromPincode();
  const countryName = useCountryInfo(countryCode)?.name ?? '';

  return useCallback(async () => {
    const place = await locate();
    if (!place.countryCode) return { kind: 'abroad' };
    if (place.countryCode !== countryCode) return { kind: 'otherCountry', country: place.countryCode };

    const [geoLat, geoLng] = [nullSafeToString(place.lat), nullSafeToString(place.lng)];
    const hasPoint = Boolean(Number(geoLat) && Number(geoLng));
    // Include the country, because the stored one may belong to an earlier location.
    const base = { country: countryCode, geoLat: hasPoint ? geoLat : '', geoLng: hasPoint ? geoLng : '' };

    if (validateIsGCC(countryCode)) {
      const subcity = getCity(place);
      const pincode = String(getPincodeForGCC(countryCode));
      if (!subcity) return { kind: 'notServed', pincode };
      const locality = getLocality(place);
      if (!locality) return { kind: 'localityUnknown', city: subcity, pincode };
      return { kind: 'served', location: { ...base, city: countryName, subcity, locality, pincode } };
    }

    if (!place.pincode) return { kind: 'pincodeMissing' };
    const pincode = String(place.pincode);
    const { city } = getStore(place.pincode);
    if (!city) return { kind: 'notServed', pincode };
    const locality = getLocality(place);
    if (!locality) return { kind: 'localityUnknown', city, pincode };
    return { kind: 'served', location: { ...base, city, subcity: '', locality, pincode } };
  }, [countryCode, countryName, locate, getCity, getLocality, getStore]);
}
