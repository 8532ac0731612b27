import { useInterval } from '@/design-system/use-interval';
import { getBannerRefresh, refreshBanners } from '@/features/home/banner-refresh';
import { useRefreshBannerConfig } from '@/state/app-init';

/** Refetches the banners in the field `key` of the app-init response, at the interval that `getBannerRefresh` returns. */
export function useRefreshBanners(key: string | undefined): void {
  const config = useRefreshBannerConfig();
  useInterval(() => {
    // Check again: the hours in which these banners are refreshed may have ended since the last render.
    const refresh = getBannerRefresh(key, config);
    if (refresh) void refreshBanners(refresh.type);
  }, getBannerRefresh(key, config)?.delay);
}
