/*
 * Shows the pictures of a product in a carousel, with up to three marks laid over them: a logo,
 * the diet mark and a badge. Pictures and badge follow the product that is currently shown, while
 * the diet mark follows its parent. The marks come after the carousel in the tree, so they are
 * drawn on top of it.
 */
import { StyleSheet, View } from 'react-native';

import { FullHeightCarousel } from '@/components/carousel/full-height-carousel';
import { DietMark } from '@/components/product-card/diet-mark';
import { AppStrings } from '@/core/app-strings';
import { AspectRatio } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { staticFile } from '@/core/static-files';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

/**
 * Doesn't depend on props, so it is worked out once when the module loads.
 */
const CLM_LOGO = staticFile('images/others/corlane-market.png');

interface ProductImagesProps {
  product: ProductModel;
  /** The product as the catalogue returns it. Its diet mark is shown, even if `product` is one of its cuts. */
  parent: ProductModel;
  /**
   * Decides about the logo alone; the other marks don't depend on it.
   */
  isClmProduct: boolean;
}

export function ProductImages({ product, parent, isClmProduct }: ProductImagesProps) {
  // A product carries one badge at most, and a combo comes first: a new combo shows the combo
  // text, not the one for new products. The empty text stands for no badge, and the check below
  // then leaves out the element, which would otherwise show as a small coloured box.
  const badge = product.combo ? AppStrings.product.COMBO : product.is_new ? AppStrings.product.NEW : '';
  return (
    <View style={styles.box}>
      <FullHeightCarousel data={ProductService.getProductImages(product)} autoScroll={false} />
      {isClmProduct && <Image source={{ uri: CLM_LOGO }} style={styles.logo} />}
      <DietMark product={parent} style={styles.diet} />
      {badge !== '' && <Text style={styles.badge}>{badge}</Text>}
    </View>
  );
}

/**
 * The marks are sized in percent, so they scale with the picture. On a box 360 points wide the
 * logo is 72 wide and the diet mark about 16. The aspect ratio gives the box its height before a
 * picture has loaded.
 */
const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: AspectRatio.KLV, backgroundColor: colors.skeleton.light },
  logo: { position: 'absolute', top: '6%', right: 0, width: '20%', aspectRatio: 1, opacity: 0.6 },
  diet: { left: ScreenSpacing.DEFAULT, bottom: ScreenSpacing.DEFAULT, width: '4.5%' },
  badge: {
    ...typography.body.small,
    position: 'absolute',
    right: 0,
    bottom: ScreenSpacing.DEFAULT,
    paddingHorizontal: ScreenSpacing.SMALL,
    color: colors.neutral.white,
    textTransform: 'uppercase',
    backgroundColor: colors.accent.primary,
  },
});
