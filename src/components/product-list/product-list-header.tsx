/*
 * Puts the banners of a category above its products, in a fixed order that ends with the cooking
 * videos. `CategoryBanners` turns the category data into banners and sends taps to the handler
 * from `useBannerClick`. `ProductListHeader` wraps it, adds the link to the videos for marinated
 * categories, and falls back to a thin empty view if there is nothing to show.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { BannerItem } from '@/core/records/banner';
import { staticFile } from '@/core/static-files';
import { ScreenSpacing } from '@/design-system';
import type { ProductsScreenData } from '@/features/catalogue/category-list';
import { useCookingVideosQuery } from '@/features/catalogue/cooking-videos';

import { Banner } from '../banner/banner';
import { BannerWidget } from '../banner/banner-widget';
import { useBannerClick } from '../banner/use-banner-click';
import { useRefreshBanners } from '../banner/use-refresh-banners';

const HOW_TO_COOK_BANNER = staticFile('images/mobile/cooking-instructions-banner.jpg');

interface CategoryBannersProps {
  data: Omit<ProductsScreenData, 'categories' | 'pinnedProductsIds'>;
  /** Slide width as a percentage of the screen width. */
  carouselWidth?: number;
  isAboveProducts?: boolean;
}

/** The banners that the server configures for a category. */
export function CategoryBanners({ data, carouselWidth, isAboveProducts }: CategoryBannersProps) {
  const openTarget = useBannerClick();
  const { banner, bannerCTA, bannerWithCTA, bannerWidgets, subBanner } = data;
  useRefreshBanners(bannerWidgets?.key);
  // Without a target, the banner gets no handler at all, instead of one that would call
  // `openTarget` with undefined.
  const openIfAny = (target: BannerItem | undefined) => (target ? () => openTarget(target) : undefined);
  return (
    <>
      {banner ? (
        <Banner
          imageURI={banner}
          name={bannerCTA?.name || bannerCTA?.caption}
          onBannerPress={openIfAny(bannerCTA)}
          wrapperStyles={styles.banner}
        />
      ) : null}
      {bannerWithCTA ? <Banner banner={bannerWithCTA} onBannerPress={openIfAny(bannerWithCTA)} wrapperStyles={styles.banner} /> : null}
      {bannerWidgets ? (
        <BannerWidget
          widget={bannerWidgets}
          hideBackgroundColor
          isAboveProducts={isAboveProducts}
          bannerCarouselWidth={carouselWidth}
          onBannerPress={openTarget}
        />
      ) : null}
      {subBanner ? <Banner imageURI={subBanner} wrapperStyles={styles.banner} /> : null}
    </>
  );
}

interface ProductListHeaderProps extends Partial<Pick<CategoryBannersProps, 'data' | 'carouselWidth'>> {
  isMarinatedCategory?: boolean;
}

/** Header of a product list, with the banners of its category. */
export function ProductListHeader({ data = {}, carouselWidth, isMarinatedCategory = false }: ProductListHeaderProps) {
  const navigation = useNavigation();
  // While the query has no data, or if the list is empty, this is false. The link to the videos
  // can therefore appear after the first render.
  const hasVideos = Boolean(useCookingVideosQuery().data?.length);
  const canShowHowToCook = isMarinatedCategory && hasVideos;
  // These conditions have to match what is rendered below. If a new kind of banner were added only
  // to `CategoryBanners`, a category with just that banner would get the empty view. The check
  // looks only at whether the fields are set, not at what `BannerWidget` finally shows.
  if (!data.banner && !data.bannerWithCTA && !data.bannerWidgets && !data.subBanner && !canShowHowToCook)
    return <View style={styles.empty} />;
  return (
    <View style={styles.banners}>
      <CategoryBanners data={data} carouselWidth={carouselWidth} isAboveProducts />
      {canShowHowToCook && (
        <Banner
          imageURI={HOW_TO_COOK_BANNER}
          name={AppStrings.product.WATCH_HOW_TO_COOK_VIDEO}
          onBannerPress={() => navigation.navigate('How-To-Cook')}
          wrapperStyles={styles.banner}
        />
      )}
    </View>
  );
}

const MARGIN = 10;
/**
 * `banners` has no horizontal margin of its own, because `banner` sets it for the plain banners
 * and the widget is laid out separately.
 */
const styles = StyleSheet.create({
  banners: { gap: MARGIN, marginBottom: ScreenSpacing.DEFAULT },
  banner: { marginHorizontal: MARGIN },
  // Leaves space for the tags that overlap the upper edge of the first cards.
  empty: { height: MARGIN },
});
