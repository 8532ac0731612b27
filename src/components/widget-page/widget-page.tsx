import { useMemo, type ComponentType } from 'react';
import { FlatList, StyleSheet, View, type ScrollViewProps } from 'react-native';

import { WidgetPages, WidgetTypes, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { ScreenSpacing, colors } from '@/design-system';
import { useIsStoreSwitchInProgress } from '@/design-system/loader';
import { isValidHexColor } from '@/design-system/tokens';
import { useHomeSpecialBanner, useWidgets } from '@/state/app-init';

import { Banner } from '../banner/banner';
import { BannerWidget } from '../banner/banner-widget';
import { useRefreshBanners } from '../banner/use-refresh-banners';
import { CategoryWidget } from '../categories/category-widget';
import { KlvdCategories } from '../categories/klvd-categories';
import { DeliveryTimeTabs } from './delivery-time-tabs';
import { NoticeWidget } from './notice-widget';
import { ProductWidget } from './product-widget';
import { SubscriptionWidget } from './subscription-widget';
import { useBannerOverlay } from './use-banner-overlay';
import { useOfferedWidgets } from './use-offered-widgets';
import { WidgetBoundary } from './widget-boundary';

type BannerPress = ReturnType<typeof useBannerOverlay>['onBannerPress'];

interface WidgetProps {
  widget: WidgetConfigItem;
  onBannerPress: BannerPress;
}

const COMPONENTS: Partial<Record<string, ComponentType<WidgetProps>>> = {
  [WidgetUnits.BANNER]: BannerWidget,
  [WidgetUnits.SUBSCRIPTION_BANNER]: BannerWidget,
  [WidgetUnits.PRODUCT]: ProductWidget,
  [WidgetUnits.CATEGORY]: CategoryWidget,
  [WidgetUnits.KLVD_CATEGORY]: CategoryWidget,
  [WidgetUnits.NOTICE]: NoticeWidget,
};
/** What draws a widget; one of a kind that isn't known is left out. */
const getComponent = ({ unit = '', type }: WidgetConfigItem) =>
  COMPONENTS[unit] ?? (type === WidgetTypes.SUBSCRIPTION ? SubscriptionWidget : undefined);

function useVisibleWidgets(page: string): WidgetConfigItem[] {
  const offered = useOfferedWidgets(page);
  // Its products would be asked of a store that is about to change.
  const isSwitchingStore = useIsStoreSwitchInProgress();
  return offered.filter((widget) => getComponent(widget) && !(isSwitchingStore && widget.unit === WidgetUnits.PRODUCT));
}

const renderWidgetWith =
  (onBannerPress: BannerPress) =>
  ({ item }: { item: WidgetConfigItem }) => {
    const Widget = getComponent(item);
    return Widget ? (
      <WidgetBoundary widget={item}>
        <Widget widget={item} onBannerPress={onBannerPress} />
      </WidgetBoundary>
    ) : null;
  };

/** Stands outside of the list, which drops what is scrolled away. */
function BannerRefresh({ widget }: { widget: WidgetConfigItem }) {
  useRefreshBanners(widget.key);
  return null;
}

interface WidgetPageProps {
  page: string;
  onScroll?: ScrollViewProps['onScroll'];
  /** Room for what floats over the page. */
  topSpace?: number;
  bottomSpace?: number;
}

/** What stands above the widgets: the shop's picture of the day on the home page, and the ways of delivery. */
function PageTop({ page, onBannerPress }: { page: string; onBannerPress: BannerPress }) {
  const special = useHomeSpecialBanner();
  if (page !== WidgetPages.HOME) return null;
  return (
    <>
      {special ? (
        <Banner
          banner={special}
          aspectRatio={special.unit_size}
          wrapperStyles={styles.special}
          onBannerPress={() => onBannerPress(special, 0)}
        />
      ) : (
        <View style={styles.gap} />
      )}
      <DeliveryTimeTabs />
    </>
  );
}

/** A page that the server lays out. Widgets are drawn, and ask for their products, when they come near. */
export function WidgetPage({ page, onScroll, topSpace = 0, bottomSpace = 0 }: WidgetPageProps) {
  const widgets = useVisibleWidgets(page);
  const isLaidOut = useWidgets({ page }).length > 0;
  const specialColor = useHomeSpecialBanner()?.color;
  const pageColor = page === WidgetPages.HOME && isValidHexColor(specialColor) ? specialColor : colors.accent.primary;
  const { onBannerPress, overlay } = useBannerOverlay(pageColor);
  const renderWidget = useMemo(() => renderWidgetWith(onBannerPress), [onBannerPress]);
  return (
    <>
      <FlatList
        data={widgets}
        keyExtractor={(widget) => widget.id}
        renderItem={renderWidget}
        ListHeaderComponent={isLaidOut ? <PageTop page={page} onBannerPress={onBannerPress} /> : null}
        ListEmptyComponent={page === WidgetPages.GROCERIES && !isLaidOut ? KlvdCategories : null}
        initialNumToRender={5}
        maxToRenderPerBatch={2}
        windowSize={5}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={page === WidgetPages.HOME}
        onScroll={onScroll}
        scrollEventThrottle={16}
        style={styles.page}
        contentContainerStyle={{ paddingTop: topSpace, paddingBottom: bottomSpace + ScreenSpacing.DEFAULT }}
        testID={`page-${page}`}
      />
      {widgets.map((widget) => getComponent(widget) === BannerWidget && <BannerRefresh key={widget.id} widget={widget} />)}
      {overlay}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  gap: { height: ScreenSpacing.DEFAULT },
  special: { borderRadius: 0, marginBottom: ScreenSpacing.DEFAULT },
});
