import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { useRestoreLocalitiesOfCountry, useGetAllLocalities, useGetAllLocalitiesQuery } from '@/features/location/localities';

interface LocalitiesGateProps {
  country: string;
  placeholder: ReactNode;
  children: ReactNode;
}

/**
 * Renders its children once the localities of `country` are loaded. Until then, the app may still have the localities of another
 * country, and would treat every place in `country` as not serviceable.
 */
export function LocalitiesGate({ country, placeholder, children }: LocalitiesGateProps) {
  const isKnown = useGetAllLocalities()?.country === country;
  const { data, isError, isFetching, refetch } = useGetAllLocalitiesQuery({ country }, true, isKnown);
  useRestoreLocalitiesOfCountry(useIsFocused() ? country : '');

  if (isKnown) return children;
  const hasFailed = isError || (data !== undefined && data.country !== country);
  if (hasFailed && !isFetching) return <HomeErrorScreen title="" onRetry={() => void refetch()} />;
  return placeholder;
}
