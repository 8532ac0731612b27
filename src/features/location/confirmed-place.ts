import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo, ServiceablePlace } from '@/core/records/place';
import { nullSafeToString } from '@/core/texts';

/** A saved address with the pin at a place. */
export const withPinAt = (address: AddressModel, place: ServiceablePlace): AddressModel => ({
  ...address,
  geo_lat: nullSafeToString(place.lat),
  geo_lng: nullSafeToString(place.lng),
});

/** The shopper agreed that the address lies where its new pin is. */
export const withAreaOf = (address: AddressModel, place: ServiceablePlace): AddressModel => ({
  ...address,
  postcode: nullSafeToString(place.pincode),
  street4: place.locality ?? '',
});

export function toLocation(place: ServiceablePlace): LocationInfo {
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

export function toLocationOfAddress(address: AddressModel, place: ServiceablePlace): LocationInfo {
  return {
    // A Gulf address names the chosen city; the stores go by the main one.
    city: (isGCCPincode(address.postcode) ? place.city : address.city) ?? '',
    locality: address.street4,
    pincode: address.postcode,
    subcity: address.city,
    country: address.country_id,
    geoLat: address.geo_lat,
    geoLng: address.geo_lng,
  };
}
