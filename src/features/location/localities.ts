import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { API_SOURCE, Queries } from '@/core/constants';
import { getStoreInfoFromPincode } from '@/core/location-rules';
import { asLocalitiesCatalogue, type Country, type LocalitiesCatalogue } from '@/core/records/location';
import { __crossDomainTokenAtom } from '@/state/customer';
import { queryClient } from '@/state/query-client';

interface LocalitiesRequest {
  country?: string;
  domain?: string;
  source?: string;
  v?: number;
}

/** The serviceable localities of one country, which may be another country than that of the delivery location. */
export const [__getAllLocalitiesAtom, getAllLocalitiesReadAtom, getAllLocalitiesWriteAtom] = readWriteAtoms<LocalitiesCatalogue | null>(
  null,
  (catalogue, _get, set, baseAtom) => {
    set(baseAtom, catalogue);
    // Don't use `crossDomainTokenWriteAtom`, because it would also replace the token for analytics events.
    if (catalogue?.token) set(__crossDomainTokenAtom, catalogue.token);
  },
);

export async function getAllLocalitiesApi({
  country,
  domain = '',
  source = API_SOURCE,
  v = 2,
}: LocalitiesRequest): Promise<LocalitiesCatalogue> {
  const catalogue = await Api.get({
    baseURL: apiEndpoints.getUtilsUrl(),
    endpoint: '/getAllLocalities',
    params: { country, domain, source, v },
    read: asLocalitiesCatalogue,
  });
  return { ...catalogue, country: catalogue.country ?? country };
}

export const getLocalitiesQueryKey = ({ country, domain, source, v }: LocalitiesRequest) =>
  [Queries.ALL_LOCALITIES, country, domain, source, v] as const;

/** Fetches and caches the localities of a country. */
export function useGetAllLocalitiesQuery(request: LocalitiesRequest, requireCountry = false, disabled = false) {
  return useQuery({
    queryKey: getLocalitiesQueryKey(request),
    queryFn: async () => {
      const catalogue = await getAllLocalitiesApi(request);
      store.set(getAllLocalitiesWriteAtom, catalogue);
      return catalogue;
    },
    enabled: !disabled && (!requireCountry || Boolean(request.country)),
    staleTime: Infinity,
    gcTime: Infinity,
  });
}

/** Restores the localities of `country` if those of another country were loaded in the meantime. */
export function useRestoreLocalitiesOfCountry(country: string): void {
  const loadedCountry = useGetAllLocalities()?.country;
  useEffect(() => {
    const cached = queryClient.getQueryData<LocalitiesCatalogue>(getLocalitiesQueryKey({ country }));
    // Don't use the write atom: it would also restore the cross-domain token of the cached response, which may have expired.
    if (cached && loadedCountry !== country) store.set(__getAllLocalitiesAtom, cached);
  }, [country, loadedCountry]);
}

export const getAllLocalitiesMutation = mutationOptions({
  mutationFn: ({ countryCode }: { countryCode?: string }) => getAllLocalitiesApi({ country: countryCode }),
  onSuccess(catalogue, { countryCode }) {
    queryClient.setQueryData(getLocalitiesQueryKey({ country: countryCode }), catalogue);
    store.set(getAllLocalitiesWriteAtom, catalogue);
  },
});
export const useGetAllLocalitiesListMutation = () => useMutation(getAllLocalitiesMutation);

export const useGetAllLocalities = createValueHook(getAllLocalitiesReadAtom);
export const useSetAllLocalities = createSetterHook(getAllLocalitiesWriteAtom);
export const useFTUBanner = createSelectorHook(getAllLocalitiesReadAtom, (catalogue) => catalogue?.ftu_banner || '');
export const useLocalityAliases = createSelectorHook(getAllLocalitiesReadAtom, (catalogue) => catalogue?.locality_alias);
export const useLocalityPrefixMatchLength = createSelectorHook(getAllLocalitiesReadAtom, (catalogue) => catalogue?.prefix_match_length);

const NO_COUNTRIES: Country[] = [];
export const useCountriesFromGetAllLocalities = createSelectorHook(
  getAllLocalitiesReadAtom,
  (catalogue) => catalogue?.countries ?? NO_COUNTRIES,
);
export function useCountryInfo(code: string): Country | undefined {
  return useCountriesFromGetAllLocalities().find((country) => country.code === code);
}

const NO_LOCALITIES: NonNullable<LocalitiesCatalogue['localities']> = {};
export const useLocalitiesList = createSelectorHook(getAllLocalitiesReadAtom, (catalogue) => catalogue?.localities ?? NO_LOCALITIES);

export interface City {
  /** The name that lists show, for example "Bengaluru (Bangalore)". */
  label: string;
  name: string;
}

/** Converts the list from the server: it contains plain names for GCC countries, and `{label: name}` records for India. */
function getCities(cities: LocalitiesCatalogue['cities']): City[] {
  if (!Array.isArray(cities)) return [];
  return cities.flatMap((city) =>
    typeof city === 'string' ? [{ label: city, name: city }] : Object.entries(city ?? {}).map(([label, name]) => ({ label, name })),
  );
}

const useCatalogueCities = createSelectorHook(getAllLocalitiesReadAtom, (catalogue) => ({
  country: catalogue?.country,
  cities: getCities(catalogue?.cities),
}));
const NO_CITIES: City[] = [];
export function useCities(country: string | undefined): City[] {
  const catalogue = useCatalogueCities();
  return country === catalogue.country ? catalogue.cities : NO_CITIES;
}

export function useGetStoreInfoFromPincode() {
  const cityPincodeLocalitiesMap = useLocalitiesList();
  return (pincode: number) => getStoreInfoFromPincode({ cityPincodeLocalitiesMap, pincode });
}

/** Returns all pincodes with their localities. If two cities contain the same pincode, the later city wins. */
export function getPincodeLocalitiesMap(catalogue: LocalitiesCatalogue | null | undefined): Record<string, string[]> {
  return Object.assign({}, ...Object.values(catalogue?.localities ?? {}));
}
