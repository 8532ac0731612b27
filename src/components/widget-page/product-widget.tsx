import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { shuffleArray } from '@/core/lists';
import { ProductService } from '@/core/product-service';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { ScreenSpacing } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useInterval } from '@/design-system/use-interval';
import { windowSize } from '@/design-system/window-size';

import { LoadingFailed } from '../loading-failed';
import { BORDER_LESS_PRODUCT_CARD_WIDTH } from '../product-card/product-card';
import { ProductSlider } from '../product-slider/product-slider';
import { ProductGrid } from './product-grid';
import { REFRESH_MS, useWidgetProducts } from './use-widget-products';
import { canShowViewAll, getWidgetBackground, limitProducts } from './widget-rules';

const ROW_HEIGHT = 250;
const STANDARD_COLUMNS = 2;
const INTRO_RATIO = 9 / 13;

/** Skeleton of a product row, so that the layout moves less when the products load. */
function ProductRowSkeleton() {
  return (
    <View accessibilityRole="progressbar" style={styles.placeholder}>
      <SkeletonLoader width="55%" height="100%" />
      <SkeletonLoader width="55%" height="100%" />
    </View>
  );
}

function getIntroBanner({ intro_unit: introBanner, intro_unit_size: size }: WidgetConfigItem) {
  return {
    introBanner,
    introBannerWidth: size ? (windowSize.width * Number(size)) / 100 : BORDER_LESS_PRODUCT_CARD_WIDTH,
    aspectRatio: size ? undefined : INTRO_RATIO,
  };
}

/** A row or a grid of products. */
export const ProductWidget = memo(function ProductWidget({ widget }: { widget: WidgetConfigItem }) {
  const { data, isLoading, isError, refetch, category, isQueryEnabled } = useWidgetProducts(widget);
  useInterval(() => void refetch(), isQueryEnabled ? REFRESH_MS : null);

  const visible = useMemo(() => (data ?? []).filter(ProductService.canShowOnHomePage), [data]);
  // Limit the products before shuffling them. Otherwise, a shuffle would also change which products are shown.
  const products = useMemo(() => {
    const limited = limitProducts(widget, visible);
    return widget.type === 'slider' && widget.shuffle ? shuffleArray(limited) : limited;
  }, [widget, visible]);

  if (isLoading) return <ProductRowSkeleton />;
  if (isError && !data) {
    return (
      <View style={styles.failed}>
        <LoadingFailed retry={refetch} />
      </View>
    );
  }
  const isTooShort = widget.type === 'slider' && (data?.length ?? 0) < Number(widget.min_items_to_show || 0);
  if (!data?.length || isTooShort) return null;

  const { timer, source = '' } = widget;
  const section = {
    ...getWidgetBackground(widget),
    title: widget.title || category?.label || '',
    productsData: products,
    showSliderHeader: true,
    category: widget.category,
    specialProductsKey: widget.key,
    canShowViewAll: canShowViewAll(widget, visible.length),
    flashTimer: { timerStartTime: timer?.start, timerDuration: timer?.duration },
    hideFactoryExpress: Boolean(Number(widget.hide_factory_express)),
    analyticsOrigin: Analytics.generateAddToCartOrigin({ source: 'widget', value: source }),
  };
  if (widget.type === 'slider') return <ProductSlider {...section} source={source} introBannerData={getIntroBanner(widget)} />;
  if (widget.type !== 'grid') return null;
  return <ProductGrid {...section} columns={Number(widget.col) || STANDARD_COLUMNS} rows={Number(widget.row) || undefined} />;
});

const styles = StyleSheet.create({
  failed: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
  placeholder: {
    flexDirection: 'row',
    gap: ScreenSpacing.SMALL,
    height: ROW_HEIGHT,
    overflow: 'hidden',
    marginBottom: ScreenSpacing.DEFAULT,
    paddingLeft: ScreenSpacing.DEFAULT,
  },
});
