/*
 * Renders a pressable tile with a square or round image above its label. It needs only the icon
 * and the label of a category; the press handler and other Pressable props come from the caller.
 */
import { Pressable, StyleSheet, View, type PressableProps } from 'react-native';

import type { CategoryRecord } from '@/core/records/app-init';
import { FontWeights, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

/**
 * `style` and `children` are left out because the tile sets its own content. The remaining props
 * are spread last, so a caller can override the accessibility label.
 */
interface GroceryItemProps extends Omit<PressableProps, 'style' | 'children'> {
  category: Pick<CategoryRecord, 'icon' | 'label'>;
  isCircularImage?: boolean;
}

/** Tile for a category of KLV Daily. */
export function GroceryItem({ category, isCircularImage = false, ...press }: GroceryItemProps) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={category.label} {...press}>
      <View style={[styles.box, isCircularImage && styles.circle]}>
        <Image source={{ uri: category.icon }} contentFit="cover" style={styles.image} />
      </View>
      <Text style={styles.label}>{category.label}</Text>
    </Pressable>
  );
}

/**
 * The radius is far more than half the width of a tile, so the square box becomes a circle, and
 * `overflow` clips the image to it.
 */
const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 1, overflow: 'hidden', backgroundColor: colors.gray.extraLight },
  circle: { borderRadius: 999 },
  image: { width: '100%', height: '100%' },
  label: { ...typography.body.default, marginTop: 4, fontWeight: FontWeights.MEDIUM, textAlign: 'center' },
});
