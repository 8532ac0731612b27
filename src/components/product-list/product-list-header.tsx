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

interface ProductListHeaderProps {
  data?: Omit<ProductsScreenData, 'categories' | 'pinnedProductsIds'>;
  /** In percent of the page's width. */
  carouselWidth?: number;
  isMarinatedCategory?: boolean;
}

/** What the shop has to say about a category, above its products. */
export function ProductListHeader({ data = {}, carouselWidth, isMarinatedCategory = false }: ProductListHeaderProps) {
  const navigation = useNavigation();
  const openTarget = useBannerClick();
  const hasVideos = Boolean(useCookingVideosQuery().data?.length);
  const canShowHowToCook = isMarinatedCategory && hasVideos;
  const { banner, bannerCTA, bannerWithCTA, bannerWidgets, subBanner } = data;
  useRefreshBanners(bannerWidgets?.key);
  const openIfAny = (target: BannerItem | undefined) => (target ? () => openTarget(target) : undefined);
  if (!banner && !bannerWithCTA && !bannerWidgets && !subBanner && !canShowHowToCook) return <View style={styles.empty} />;
  return (
    <View style={styles.banners}>
      {banner ? <Banner imageURI={banner} name={bannerCTA?.name || bannerCTA?.caption} onBannerPress={openIfAny(bannerCTA)} /> : null}
      {bannerWithCTA ? <Banner banner={bannerWithCTA} onBannerPress={openIfAny(bannerWithCTA)} /> : null}
      {bannerWidgets ? (
        <BannerWidget widget={bannerWidgets} hideBackgroundColor isAboveProducts bannerCarouselWidth={carouselWidth} onBannerPress={openTarget} />
      ) : null}
      {subBanner ? <Banner imageURI={subBanner} /> : null}
      {canShowHowToCook && <Banner imageURI={HOW_TO_COOK_BANNER} name={AppStrings.product.WATCH_HOW_TO_COOK_VIDEO} onBannerPress={() => navigation.navigate('How-To-Cook')} />}
    </View>
  );
}

const MARGIN = 10;
const styles = StyleSheet.create({
  banners: { gap: MARGIN, marginHorizontal: MARGIN, marginBottom: ScreenSpacing.DEFAULT },
  // Room for the tags that overlap the edge of the first cards.
  empty: { height: MARGIN },
});
