import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';

const PAGE_VIEWS: Record<string, (view: { route: string }) => void> = {
  Home: AdjustAnalytics.trackHomePageView,
  Contact: AdjustAnalytics.trackContactUsPageView,
  Faq: AdjustAnalytics.trackFAQPageView,
  Success: AdjustAnalytics.trackPurchasePageView,
};

/** Logs a view of the current screen to Adjust, if the screen is in `PAGE_VIEWS`. */
export function useAdjustAnalytics(): void {
  const route = useRoute();
  useEffect(() => PAGE_VIEWS[route.name]?.({ route: route.name }), [route]);
}
