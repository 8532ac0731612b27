import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

import emptyCart from '../../../assets/png/cart-empty-state.png';

const BLOCKS = [60, 80, 180, 180, 180].map((height, place) => ({ height, place }));

export function CartScreenSkeletonLoader() {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.blocks} testID="cartSkeleton">
      {BLOCKS.map(({ height, place }) => (
        <SkeletonLoader key={place} width="100%" height={height} skeletonStyles={styles.block} />
      ))}
    </ScrollView>
  );
}

export function EmptyCart() {
  return (
    <View style={styles.empty}>
      <LocalImage source={emptyCart} resizeMode="contain" style={styles.image} />
      <Text style={styles.text}>{AppStrings.cart.THERE_ARE_NO_ITEMS_IN_YOUR_CART}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.neutral.white },
  blocks: { padding: ScreenSpacing.DEFAULT },
  block: { marginVertical: 8, borderRadius: BorderRadius.LARGE },
  empty: { alignItems: 'center', gap: ScreenSpacing.DEFAULT, paddingVertical: ScreenSpacing.EXTRA_LARGE },
  image: { width: 150, height: 150 },
  text: { ...typography.body.default, color: colors.neutral.black, textAlign: 'center' },
});
