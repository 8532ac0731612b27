import { useInterval } from '@/design-system/use-interval';
import { getBannerRefresh, refreshBanners } from '@/features/home/banner-refresh';
import { useRefreshBannerConfig } from '@/state/app-init';

/** Keeps one of the init answer's banner lists fresh while a page has a widget for it. */
export function useRefreshBanners(key: string | undefined): void {
  const config = useRefreshBannerConfig();
  useInterval(() => {
    // Its hours may have ended since the page was drawn.
    const refresh = getBannerRefresh(key, config);
    if (refresh) void refreshBanners(refresh.type);
  }, getBannerRefresh(key, config)?.delay);
}
