import { keepPreviousData, mutationOptions, useMutation, useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes, Queries, validateIsGCC, type ServiceabilityCheckEvents } from '@/core/constants';
import { getCountryCodeFromCountry, getGCCLocalities, getValidLocalityForReverseGeocodeData } from '@/core/location-rules';
import { asAddressSearchResult, asServiceabilityResult, type ReverseGeocodeModel } from '@/core/records/location';
import { asAmount, asBoolean, asListOf, asRecord, asText, orEmptyList, type Reader } from '@/core/records/readers';
import type { Amount } from '@/core/records/server-values';
import { getCountryForAddressSelection, useCountryForAddressSelection } from '@/state/addresses';
import { getCrossDomainToken, getCustomerId, useGetCrossDomainToken } from '@/state/customer';

import { getPincodeLocalitiesMap, useCities, useGetAllLocalities, type City } from './localities';
import { getCurrentLocation } from './position';

const JSON_CONTENT = { 'content-type': 'application/json' };

function callLocationService<Data>(
  url: string,
  params: Record<string, unknown>,
  read: Reader<Data>,
  headers?: Record<string, string>,
): Promise<Data> {
  return Api.get({ baseURL: url, endpoint: '', params, headers, authToken: getCrossDomainToken(), read });
}

export interface ServiceabilityCheck {
  lat: string;
  lng: string;
  pincode?: string;
  locality?: string;
  city?: string;
  addressId?: string;
  serviceability_check_only?: boolean;
  event?: (typeof ServiceabilityCheckEvents)[keyof typeof ServiceabilityCheckEvents];
  /** The accuracy in metres, if the point is the position of the device. */
  location_accuracy?: string;
  screenName: string;
}

/** Checks whether a store delivers to a point, and fetches the address details of this point. */
export const checkServiceabilityMutation = mutationOptions({
  mutationFn: (check: ServiceabilityCheck) =>
    callLocationService(
      apiEndpoints.getServiceableAddressUrl(),
      {
        lat: check.lat,
        lng: check.lng,
        pincode: check.pincode,
        locality: check.locality,
        city: check.city,
        cc: getCountryForAddressSelection(),
        serviceability_check_only: check.serviceability_check_only,
        event: check.event,
        addressId: check.addressId,
        customerId: getCustomerId(),
        location_accuracy: check.location_accuracy,
        screenName: check.screenName,
      },
      asServiceabilityResult,
      JSON_CONTENT,
    ),
});
/** Returns whether the service rejected a point because it is outside the selected country. */
export const isCountryMismatch = (error: Error | null): boolean => error?.message === 'Country code mismatch';
export const useCheckLocationServiceabilityMutation = () => useMutation(checkServiceabilityMutation);

const asPoint = asRecord({ data: asRecord({ lat: asAmount, lng: asAmount }) });

interface CentroidRequest {
  locality?: string;
  city?: string;
  pincode?: string;
  cc?: string;
  screenName: string;
}

/** Fetches the centre of a locality. */
export const getCentroidMutation = mutationOptions({
  mutationFn: (request: CentroidRequest) => callLocationService(apiEndpoints.getCentroidUrl(), { ...request }, asPoint),
});
export const useGetCentroidMutation = () => useMutation(getCentroidMutation);

/** Fetches the coordinates of a search result that came without them. */
export const getLocationDetailsMutation = mutationOptions({
  mutationFn: (request: { placeId: string; screenName: string }) =>
    callLocationService(apiEndpoints.getLocationDetailsUrl(), { ...request }, asPoint),
});
export const useGetLocationDetailsMutation = () => useMutation(getLocationDetailsMutation);

const SEARCH_STALE_TIME_MS = 5 * 60_000;
const asSearchResults = asRecord({ data: orEmptyList(asListOf(asAddressSearchResult)) }, ['data']);

export function useAddressSearchQuery({ searchText, enabled }: { searchText: string; enabled: boolean }) {
  const countryCode = useCountryForAddressSelection() || CountryCodes.IN;
  // The address search expects the token for guests, even while a customer is signed in.
  const token = useGetCrossDomainToken();
  return useQuery({
    queryKey: [searchText, countryCode, token, Queries.SEARCH_ADDRESS],
    async queryFn() {
      const { data } = await Api.get({
        baseURL: apiEndpoints.getSearchAutoCompleteUrl(),
        endpoint: '',
        params: { searchText, cc: countryCode, screenName: 'SelectAddressScreen' },
        authToken: token,
        read: asSearchResults,
      });
      return data;
    },
    enabled,
    staleTime: SEARCH_STALE_TIME_MS,
    placeholderData: keepPreviousData,
  });
}

interface GeolocationValidation {
  lat: string;
  lng: string;
  city: string;
  locality: string;
  pincode: string;
  screenName: string;
}

/** If `can_save_geolocation` is false or missing, the customer has to confirm the pin. */
const asPinValidation = asRecord({ can_save_geolocation: asBoolean, message: asText });

/** Checks whether a new map pin matches the city, locality and pincode of a saved address. */
export const validateGeolocationMutation = mutationOptions({
  mutationFn: ({ lat, lng, city, locality, pincode, screenName }: GeolocationValidation) =>
    callLocationService(
      apiEndpoints.getValidateGeolocationLocationUrl(),
      { lat, lng, city, locality, pincode, cc: getCountryForAddressSelection(), screenName },
      asPinValidation,
      JSON_CONTENT,
    ),
});
export const useValidateGeolocationMutation = () => useMutation(validateGeolocationMutation);

interface GeocodingResult {
  area?: string;
  city?: string;
  state?: string;
  locality?: string;
  pincode?: Amount;
  formattedAddress?: string;
  formatted_address?: string;
  street?: string;
  subcity?: string;
}

const asGeocodingResult = asRecord<GeocodingResult>({
  area: asText,
  city: asText,
  state: asText,
  locality: asText,
  pincode: asAmount,
  formattedAddress: asText,
  formatted_address: asText,
  street: asText,
  subcity: asText,
});

interface GeocodeRequest {
  country: string;
  lat: Amount;
  lng: Amount;
}

/** Fetches the address details of a point. */
const reverseGeocodeMutation = mutationOptions({
  async mutationFn({ country, lat, lng }: GeocodeRequest): Promise<ReverseGeocodeModel> {
    if (!getCrossDomainToken()) throw new Error(AppStrings.errors.NO_TOKEN);
    const read = asRecord({ results: asListOf(asGeocodingResult) }, ['results']);
    const { results } = await callLocationService(apiEndpoints.getMapMyIndiaUrl(), { country, lat, lng, v: 2 }, read);
    const [place] = results;
    if (!place?.area) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
    return {
      locality: place.locality,
      city: place.city,
      pincode: Number(place.pincode) || undefined,
      countryCode: getCountryCodeFromCountry(place.area),
      state: place.state,
      lat,
      lng,
      formattedAddress: place.formattedAddress || place.formatted_address,
      area: place.area,
      street: place.street || '',
      subcity: place.subcity || '',
    };
  },
});
export const useReverseGeocodeMutation = () => useMutation(reverseGeocodeMutation);

/** Returns a function that reads the position of the device and fetches its address details. */
export function useReverseGeocodeLocation({ countryCode }: { countryCode: string }) {
  const { mutateAsync: reverseGeocode } = useReverseGeocodeMutation();
  return useCallback(async () => {
    const { coords } = await getCurrentLocation();
    return reverseGeocode({ country: countryCode, lat: coords.latitude, lng: coords.longitude });
  }, [countryCode, reverseGeocode]);
}

type PlaceOfCity = Pick<ReverseGeocodeModel, 'city' | 'state'>;

function findCity(cities: City[], { city, state }: PlaceOfCity): string | undefined {
  const find = (wanted: string | undefined) =>
    wanted ? cities.find(({ name }) => name.toLowerCase() === wanted.toLowerCase())?.name : undefined;
  return find(city) ?? find(state);
}

/** Returns a function that finds the serviceable city of a geocoded place. */
export function useGetValidCityForReverseGeocodeData(countryCode: string) {
  const cities = useCities(countryCode);
  return useCallback((place: PlaceOfCity) => findCity(cities, place), [cities]);
}

type PlaceOfLocality = PlaceOfCity & Pick<ReverseGeocodeModel, 'countryCode' | 'locality' | 'pincode'>;

/** Returns a function that finds the serviceable locality of a geocoded place. It returns an empty string or null if it finds none. */
export function useGetValidLocalityForReverseGeocodeData(countryCode: string) {
  const cities = useCities(countryCode);
  const catalogue = useGetAllLocalities();
  return useCallback(
    (place: PlaceOfLocality): string | null => {
      const getCandidates = (): string[] => {
        if (!validateIsGCC(place.countryCode)) return getPincodeLocalitiesMap(catalogue)[String(place.pincode)] ?? [];
        const city = findCity(cities, place);
        return city ? getGCCLocalities({ cityPincodeLocalitiesMap: catalogue?.localities, countryCode, city }) : [];
      };
      const klvLocalities = getCandidates();
      if (!klvLocalities.length) return '';
      return getValidLocalityForReverseGeocodeData({
        klvLocalities,
        localityAliases: catalogue?.locality_alias,
        localityFromApi: place.locality,
        prefixMatchLength: catalogue?.prefix_match_length,
      });
    },
    [catalogue, cities, countryCode],
  );
}
