import { useInterval } from '@/design-system/use-interval';
import { getBannerRefresh, refreshBanners } from '@/features/home/banner-refresh';
import { useRefreshBannerConfig } from '@/state/app-init';

/** Refetches one of the banner lists of the init response regularly, while a screen has a widget for it. */
export function useRefreshBanners(key: string | undefined): void {
  const config = useRefreshBannerConfig();
  useInterval(() => {
    // The hours in which the list is refreshed may have ended since the last render.
    const refresh = getBannerRefresh(key, config);
    if (refresh) void refreshBanners(refresh.type);
  }, getBannerRefresh(key, config)?.delay);
}
