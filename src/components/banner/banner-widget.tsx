import { memo } from 'react';
import { StyleSheet, View, type DimensionValue } from 'react-native';

import { WidgetTypes, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import type { BannerItem } from '@/core/records/banner';
import { recordsOf } from '@/core/records/server-values';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useAppData } from '@/state/app-init';
import { useFilterBanners, useFilterEmptyCategoryBanners } from '@/state/banners';
import { useAppExpressConfig, useIsExpressMode } from '@/state/stores';
import { useSubscriptionState } from '@/state/subscription';

import { BannerCarousel } from '../carousel/banner-carousel';
import { Grid } from '../grid/grid';
import { Banner } from './banner';

/** Value of a widget's `scroll` that makes its carousel scroll automatically. */
export const AUTO = 'auto';
const STANDARD_COLUMNS = 2;
/** `target_state` of the membership screen. Above a product list, express mode doesn't hide a static banner with this target. */
const MEMBERSHIP = 'app.vip';

interface BannerWidgetProps {
  widget: WidgetConfigItem;
  onBannerPress: (banner: BannerItem, position: number) => void;
  hideBackgroundColor?: boolean;
  /** True in the header of a product list. False on a widget page and above an empty list. */
  isAboveProducts?: boolean;
  /** Slide width as a percentage of the screen width. Takes precedence over the widget's own `width`. */
  bannerCarouselWidth?: number;
}

/** Returns true if the widget advertises the membership, but the customer is already a member or has a plan in the cart. */
function useIsAdvertForMember({ unit }: WidgetConfigItem): boolean {
  const { subscriptionState, isActiveSubscriber } = useSubscriptionState();
  return unit === WidgetUnits.SUBSCRIPTION_BANNER && (isActiveSubscriber || subscriptionState === 'in-cart');
}

function useBanners(widget: WidgetConfigItem, isAboveProducts: boolean): BannerItem[] {
  const isExpressMode = useIsExpressMode();
  const hidesBanners = Boolean(useAppExpressConfig()?.hide_banners);
  const listed = useAppData(widget.key);
  const single = widget.type === WidgetTypes.STATIC && widget.data;
  // Above a product list, a static banner is for all customers, so ignore its audience flags.
  const shown = single && isAboveProducts ? { ...single, ftu: 0, vip: 0, novip: 0 } : single;
  const source = shown ? [shown] : ((widget.list ?? listed) as BannerItem[] | null);
  const leadsToMembership = isAboveProducts && single && single.target_state === MEMBERSHIP;
  const vipBannersOnly = isExpressMode && hidesBanners && !leadsToMembership;
  const filtered = useFilterBanners(source, { shuffle: Boolean(widget.shuffle), vipBannersOnly });
  return recordsOf(useFilterEmptyCategoryBanners({ banners: filtered }));
}

function Banners({ widget, banners, isAboveProducts, onBannerPress, bannerCarouselWidth }: BannerWidgetProps & { banners: BannerItem[] }) {
  const { type, unit_size: size, width } = widget;
  const [first] = banners;
  const isAlone = banners.length === 1;
  const isCircular = size === 'circle';

  if (isAlone && first && (type === WidgetTypes.STATIC || (type === WidgetTypes.SLIDER && !first.ignoreAsStaticBanner))) {
    const hasWidth = type === WidgetTypes.SLIDER && widget.use_width_for_static && width;
    return (
      <View
        style={[
          isAboveProducts ? styles.aloneAboveProducts : styles.alone,
          hasWidth ? { width: `${Number(width)}%` as DimensionValue } : null,
        ]}
      >
        <Banner banner={first} aspectRatio={size} isCircular={isCircular} onBannerPress={() => onBannerPress(first, 0)} />
      </View>
    );
  }
  if (type === WidgetTypes.SLIDER) {
    const isAutomatic = widget.scroll === AUTO;
    return (
      <BannerCarousel
        data={banners}
        aspectRatio={size}
        autoScroll={isAutomatic}
        loop={isAutomatic}
        snapScroll={Boolean(widget.snap_scroll)}
        carouselWidth={bannerCarouselWidth || Number(width) || undefined}
        onBannerPress={onBannerPress}
      />
    );
  }
  const columns = Number(widget.col) || 1;
  const maxBanners = Number(widget.row) * (Number(widget.col) || STANDARD_COLUMNS);
  return (
    <Grid
      data={maxBanners ? banners.slice(0, maxBanners) : banners}
      columns={columns}
      gutter={ScreenSpacing.DEFAULT}
      keyExtractor={(banner, position) => banner.img ?? position}
      renderItem={({ item, index }) => (
        <Banner banner={item} aspectRatio={size} isCircular={isCircular} onBannerPress={() => onBannerPress(item, index)} />
      )}
    />
  );
}

/** Renders the banners of a widget as the server configures them: a single banner, a carousel or a grid. */
export const BannerWidget = memo(function BannerWidget(props: BannerWidgetProps) {
  const { widget, hideBackgroundColor, isAboveProducts = false } = props;
  const banners = useBanners(widget, isAboveProducts);
  const isAdvertForMember = useIsAdvertForMember(widget);

  const isKnownType = widget.type === WidgetTypes.SLIDER || widget.type === WidgetTypes.GRID;
  const isShown = isKnownType || (widget.type === WidgetTypes.STATIC && banners.length === 1);
  if (!banners.length || !isShown || (isAdvertForMember && !isAboveProducts)) return null;

  const backgroundColor = widget.background_color?.trim() || colors.neutral.white;
  const isBand = !hideBackgroundColor && backgroundColor !== colors.neutral.white;
  return (
    <View style={[!isAboveProducts && styles.widget, isBand && [styles.band, { backgroundColor }]]}>
      {widget.title ? (
        <Text accessibilityRole="header" style={[styles.title, { color: widget.title_color?.trim() || colors.neutral.black }]}>
          {widget.title}
        </Text>
      ) : null}
      <Banners {...props} banners={banners} />
    </View>
  );
});

const styles = StyleSheet.create({
  widget: { marginBottom: ScreenSpacing.DEFAULT },
  band: { paddingTop: ScreenSpacing.DEFAULT, paddingBottom: ScreenSpacing.DEFAULT },
  title: { ...typography.title.bold, paddingHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.SMALL },
  alone: { paddingHorizontal: ScreenSpacing.DEFAULT },
  // The same margin as for the other single banners above a product list.
  aloneAboveProducts: { paddingHorizontal: 10 },
});
