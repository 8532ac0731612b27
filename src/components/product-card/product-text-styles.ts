/*
 * Defines the text styles of product cards as two sheets with the same keys, so that code can use
 * either sheet under the same names. Common parts are plain objects that are spread into both, and
 * each sheet then sets its own sizes.
 */
import { StyleSheet } from 'react-native';

import { FontWeights, colors, typography } from '@/design-system';

const shared = {
  subtext: { ...typography.body.small, color: colors.gray.medium },
  mutedDefault: { ...typography.body.default, color: colors.gray.medium },
};
/**
 * In the sheets below, sizes come after the spread of these objects. In the reverse order, sizes
 * contained in the typography would win.
 */
const name = { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.neutral.black };
const label = { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.gray.dark };
const original = { ...typography.strokedPrice.small, color: colors.gray.medium };
/**
 * React Native doesn't shrink items in a row by default. `flexShrink` lets a long delivery text
 * give way instead of running out of its row.
 */
const delivery = { ...typography.body.extraSmall, flexShrink: 1, color: colors.extras.deliveryTime };

/** For vertical product cards. */
export const productTextStyles = StyleSheet.create({
  ...shared,
  name: { ...name, fontSize: 12, lineHeight: 16 },
  secondaryLabel: { ...label, fontSize: 11, lineHeight: 14 },
  quantityInfo: { ...typography.body.extraSmall, color: colors.gray.medium },
  sellingPrice: { ...typography.price.small, fontSize: 12, color: colors.neutral.black },
  originalPrice: { ...original, fontSize: 10 },
  deliveryTimeText: delivery,
});

/** For horizontal product cards. */
export const HorizontalProductTextStyles = StyleSheet.create({
  ...shared,
  name: { ...name, fontSize: 14, lineHeight: 18 },
  secondaryLabel: { ...label, fontSize: 12, lineHeight: 14 },
  quantityInfo: { ...typography.body.extraSmall, fontSize: 12, color: colors.gray.medium },
  sellingPrice: { ...typography.price.small, color: colors.neutral.black },
  originalPrice: original,
  deliveryTimeText: { ...delivery, fontSize: 12 },
});
