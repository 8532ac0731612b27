import { useMemo } from 'react';

import type { WidgetConfigItem } from '@/core/records/app-init';
import { useCountryCode, useWidgets } from '@/state/app-init';
import { isAvailableAt } from '@/state/category-lists';
import { useLocality, useSubcity } from '@/state/location-info';
import { useExpressStoresIds } from '@/state/stores';

import { canShowTimeOutView } from './widget-rules';

/** Returns the widgets of a page that are available for the delivery location at this time. */
export function useOfferedWidgets(page: string): WidgetConfigItem[] {
  const widgets = useWidgets({ page });
  const countryCode = useCountryCode();
  const locality = useLocality();
  const subcity = useSubcity();
  const storeIds = useExpressStoresIds();
  const offered = useMemo(
    () => widgets.filter((widget) => isAvailableAt(widget, { storeIds, locality, subcity })),
    [widgets, locality, subcity, storeIds],
  );
  // Not memoised, because the result also changes with the time.
  return offered.filter(({ start_time: startTime, end_time: endTime }) => canShowTimeOutView({ startTime, endTime, countryCode }));
}
