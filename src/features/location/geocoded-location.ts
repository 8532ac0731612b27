import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo, GeocodedLocation } from '@/core/records/location';
import { nullSafeToString } from '@/core/texts';

/** Returns a copy of the address with the map pin at `place`. */
export const withPinAt = (address: AddressModel, place: GeocodedLocation): AddressModel => ({
  ...address,
  geo_lat: nullSafeToString(place.lat),
  geo_lng: nullSafeToString(place.lng),
});

/** Returns a copy of the address with the pincode and the locality of `place`. */
export const withAreaOf = (address: AddressModel, place: GeocodedLocation): AddressModel => ({
  ...address,
  postcode: nullSafeToString(place.pincode),
  street4: place.locality ?? '',
});

export function toLocation(place: GeocodedLocation): LocationInfo {
  return {
    city: place.city ?? '',
    locality: place.locality ?? '',
    pincode: nullSafeToString(place.pincode),
    subcity: place.subcity ?? '',
    country: place.country_id ?? '',
    geoLat: nullSafeToString(place.lat),
    geoLng: nullSafeToString(place.lng),
  };
}

export function toLocationOfAddress(address: AddressModel, place: GeocodedLocation): LocationInfo {
  return {
    // In a GCC country, the location service returns the same `city` for the whole country, such as "UAE".
    city: (isGCCPincode(address.postcode) ? place.city : address.city) ?? '',
    locality: address.street4,
    pincode: address.postcode,
    subcity: address.city,
    country: address.country_id,
    geoLat: address.geo_lat,
    geoLng: address.geo_lng,
  };
}
