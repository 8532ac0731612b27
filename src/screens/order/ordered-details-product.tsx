import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductType } from '@/core/records/product';
import { removeCurrency } from '@/core/texts';
import { FontWeights, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useGetNonServiceableLocationAtom } from '@/features/location/location-state';
import type { OrderItem } from '@/features/orders/order-details';
import { useCurrency } from '@/state/app-init';

/** One item of the order: a product or a membership plan. */
export function OrderedDetailsProduct({ item }: { item: OrderItem }) {
  const { productId, name, qty, subTotal, entityType, imageURL } = item;
  const navigation = useNavigation();
  const currency = useCurrency();
  const isOutsideOfArea = Boolean(useGetNonServiceableLocationAtom());
  const isPlan = entityType.toLowerCase() === ProductType.VIRTUAL;
  const isFree = isPlan && Number(removeCurrency({ amount: subTotal, currency })) === 0;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={isPlan || isOutsideOfArea || !productId}
      onPress={() => navigation.navigate('Product', { hasUrlKey: 0, productId, ignoreExpressMode: true })}
      style={styles.row}
      testID={`product-${productId}`}
    >
      {imageURL && <Image source={{ uri: imageURL }} contentFit="cover" style={styles.image} />}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <View style={styles.amounts}>
          <Text style={styles.quantity}>{`${AppStrings.orderDetails.QUANTITY}: ${qty}`}</Text>
          {!isFree && <Text style={styles.price}>{subTotal}</Text>}
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  image: { width: '33.3%', aspectRatio: 1.5, borderRadius: 8, backgroundColor: colors.background.light },
  texts: { flex: 1, gap: 8 },
  name: { ...typography.body.default, color: colors.neutral.black },
  amounts: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  quantity: { ...typography.body.small, color: colors.gray.medium },
  price: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.black },
});
