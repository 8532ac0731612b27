/*
 * Shows the vegetarian or non-vegetarian mark in the bottom left corner of its container. The hook
 * picks the image URL from the country and `non_veg`, and the component draws nothing without a
 * URL.
 */
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';

import { CountryCodes } from '@/core/constants';
import type { ProductModel } from '@/core/records/product';
import { staticFile } from '@/core/static-files';
import { Image } from '@/design-system/image';
import { useCountryCode } from '@/state/app-init';

const MARKS = {
  meat: staticFile('images/others/fssai-nveg-icon.png'),
  vegetarian: staticFile('images/others/fssai-veg-icon.png'),
};

/** Returns the image URL of the vegetarian or non-vegetarian mark. Only India requires this mark, so there is none in other countries. */
export function useDietLogoUrl(product: Pick<ProductModel, 'non_veg'> | null | undefined): string | undefined {
  const country = useCountryCode();
  // `non_veg` must be known: if undefined were treated like false, such a product would be marked
  // as vegetarian.
  if (!country || product?.non_veg === undefined) return '';
  if (country !== CountryCodes.IN) return undefined;
  return product.non_veg ? MARKS.meat : MARKS.vegetarian;
}

export function DietMark({ product, style }: { product: ProductModel; style: StyleProp<ImageStyle> }) {
  const uri = useDietLogoUrl(product);
  if (!uri) return null;
  return <Image accessibilityLabel={product.non_veg ? 'Non-vegetarian' : 'Vegetarian'} source={{ uri }} style={[styles.mark, style]} />;
}

/**
 * The ratio makes the mark square, so a width in `style` is enough to set its size.
 */
const styles = StyleSheet.create({ mark: { position: 'absolute', left: 4, bottom: 4, aspectRatio: 1 } });
