import { useMemo, type ComponentType } from 'react';
import { FlatList, StyleSheet, type ScrollViewProps } from 'react-native';

import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { ScreenSpacing, colors } from '@/design-system';
import { useIsStoreSwitchInProgress } from '@/design-system/loader';
import { useCountryCode, useWidgets } from '@/state/app-init';
import { isOfferedAt } from '@/state/category-lists';
import { useLocality, useSubcity } from '@/state/location-info';
import { useExpressStoresIds } from '@/state/stores';

import { DeliveryTimeTabs } from './delivery-time-tabs';
import { ProductWidget } from './product-widget';
import { WidgetBoundary } from './widget-boundary';
import { canShowTimeOutView } from './widget-rules';

/** What draws each kind of widget; a kind that is not here is left out. */
const COMPONENTS: Partial<Record<string, ComponentType<{ widget: WidgetConfigItem }>>> = {
  [WidgetUnits.PRODUCT]: ProductWidget,
};

function useVisibleWidgets(page: string): WidgetConfigItem[] {
  const widgets = useWidgets({ page });
  const countryCode = useCountryCode();
  const locality = useLocality();
  const subcity = useSubcity();
  const storeIds = useExpressStoresIds();
  // Its products would be asked of a store that is about to change.
  const isSwitchingStore = useIsStoreSwitchInProgress();

  const offered = useMemo(
    () =>
      widgets.filter((widget) => {
        if (!COMPONENTS[widget.unit ?? '']) return false;
        if (isSwitchingStore && widget.unit === WidgetUnits.PRODUCT) return false;
        return isOfferedAt(widget, { storeIds, locality, subcity });
      }),
    [widgets, locality, subcity, storeIds, isSwitchingStore],
  );
  // Their time comes and goes without any of the above.
  return offered.filter(({ start_time: startTime, end_time: endTime }) => canShowTimeOutView({ startTime, endTime, countryCode }));
}

function renderWidget({ item }: { item: WidgetConfigItem }) {
  const Widget = COMPONENTS[item.unit ?? ''];
  return Widget ? (
    <WidgetBoundary widget={item}>
      <Widget widget={item} />
    </WidgetBoundary>
  ) : null;
}

export interface WidgetPageProps {
  page: string;
  onScroll?: ScrollViewProps['onScroll'];
  /** Room for what floats over the page. */
  topSpace?: number;
  bottomSpace?: number;
}

/** A page that the server lays out. Widgets are drawn, and ask for their products, when they come near. */
export function WidgetPage({ page, onScroll, topSpace = 0, bottomSpace = 0 }: WidgetPageProps) {
  const widgets = useVisibleWidgets(page);
  return (
    <FlatList
      data={widgets}
      keyExtractor={(widget) => widget.id}
      renderItem={renderWidget}
      ListHeaderComponent={page === WidgetPages.HOME && widgets.length > 0 ? <DeliveryTimeTabs /> : null}
      initialNumToRender={3}
      maxToRenderPerBatch={2}
      windowSize={5}
      bounces={false}
      overScrollMode="never"
      onScroll={onScroll}
      scrollEventThrottle={16}
      style={styles.page}
      contentContainerStyle={{
        paddingTop: topSpace + ScreenSpacing.DEFAULT,
        paddingBottom: bottomSpace + ScreenSpacing.DEFAULT,
      }}
      testID={`page-${page}`}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.neutral.white } });
