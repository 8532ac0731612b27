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
/** Finds the component for a widget by its `unit` or, for membership widgets, by its `type`. Returns undefined for unknown widgets. */
const getComponent = ({ unit = '', type }: WidgetConfigItem) =>
  COMPONENTS[unit] ?? (type === WidgetTypes.SUBSCRIPTION ? SubscriptionWidget : undefined);

function useVisibleWidgets(page: string): WidgetConfigItem[] {
  const offered = useOfferedWidgets(page);
  // Hide product widgets during a store switch, because they still contain the products of the previous store.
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

/** Refetches the banners of a widget. It is rendered outside the list, which unmounts widgets that are scrolled out of view. */
function BannerRefresh({ widget }: { widget: WidgetConfigItem }) {
  useRefreshBanners(widget.key);
  return null;
}

interface WidgetPageProps {
  page: string;
  onScroll?: ScrollViewProps['onScroll'];
  /** Padding above the widgets, for example for the floating header of the home screen. */
  topSpace?: number;
  bottomSpace?: number;
}

/** Content above the widgets of the home screen: the special banner and the tabs for the delivery mode. */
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

/** Screen content that the server configures as a list of widgets. Widgets further down render when the customer scrolls near them. */
export function WidgetPage({ page, onScroll, topSpace = 0, bottomSpace = 0 }: WidgetPageProps) {
  const widgets = useVisibleWidgets(page);
  const hasWidgets = useWidgets({ page }).length > 0;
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
        ListHeaderComponent={hasWidgets ? <PageTop page={page} onBannerPress={onBannerPress} /> : null}
        ListEmptyComponent={page === WidgetPages.GROCERIES && !hasWidgets ? KlvdCategories : null}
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
