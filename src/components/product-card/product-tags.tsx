/*
 * Draws the coloured labels that sit across the upper edge of a product card. ProductTags combines
 * the flags of the product with the discount rule and the configured colour, then places the
 * chosen labels side by side in one strip. The single labels are exported as well, so they can be
 * used without the strip.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import { BorderRadius, FontWeights, Gradient, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCanShowDiscountTag } from '@/features/catalogue/discount-tag';
import { useDiscountTagConfig } from '@/state/app-init';

/**
 * Uses `||` rather than `??` so that a colour made only of spaces, which trim() turns into an
 * empty string, also falls back to the gradient colour.
 */
function useDiscountTagColor(): string {
  return useDiscountTagConfig()?.color?.trim() || Gradient.END;
}

function Tag({ text, color, fontSize = 11 }: { text: string; color: string; fontSize?: number }) {
  return <Text style={[tagStyles.segment, { fontSize, backgroundColor: color }]}>{text}</Text>;
}

export const NewTag = () => <Tag text={AppStrings.product.NEW} color={colors.accent.primary} />;
export const ComboTag = () => <Tag text={AppStrings.product.COMBO} color={colors.accent.primary} />;
export const DiscountTag = ({ discountPercentage, backgroundColor }: { discountPercentage: number; backgroundColor: string }) => (
  <Tag text={`${discountPercentage}% ${AppStrings.product.OFF}`} color={backgroundColor} fontSize={10} />
);

/** Tags on the upper edge of a product card: "Combo" or "New", and the discount. */
export function ProductTags({ product }: { product: ProductModel }) {
  // All hooks run before the early return below, because React needs the same hooks in the same
  // order on every render.
  const discountPercentage = product.discount_percentage;
  const isDiscounted = useCanShowDiscountTag({ discountPercentage, isKlvd: product.is_klvd });
  const discountColor = useDiscountTagColor();
  if (!isDiscounted && !product.is_new && !product.combo) return null;
  // A combo that is also new shows only "Combo", plus the discount if allowed. The strip ignores
  // touches, so a press on it goes to what lies beneath.
  return (
    <View pointerEvents="none" style={tagStyles.strip}>
      {product.combo ? <ComboTag /> : product.is_new && <NewTag />}
      {isDiscounted && <DiscountTag discountPercentage={discountPercentage} backgroundColor={discountColor} />}
    </View>
  );
}

/**
 * With `top` at -10 and segments 20 high, half of the strip stands above the card. `overflow:
 * 'hidden'` cuts the outer segments to the rounded corners of the strip.
 */
export const tagStyles = StyleSheet.create({
  strip: {
    position: 'absolute',
    top: -10,
    left: ScreenSpacing.SMALL,
    zIndex: 1,
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: BorderRadius.SMALL,
  },
  segment: {
    ...typography.body.extraSmall,
    minHeight: 20,
    paddingHorizontal: 6,
    lineHeight: 20,
    fontWeight: FontWeights.MEDIUM,
    color: colors.neutral.white,
    textAlign: 'center',
  },
});
