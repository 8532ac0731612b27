import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useDelivery } from '@/features/checkout/delivery-sources';
import type { ReviewProduct } from '@/features/checkout/order-review-model';
import { getReviewSections, type ReviewSection } from '@/features/checkout/review-sections';
import type { ShipmentGroups } from '@/features/checkout/shipment-groups';
import { useKLVCategoryMap } from '@/state/categories';
import { useIsKlvdStandardSlot, useKlvDailyDeliveryType } from '@/state/delivery-time';
import { useIsMiniFactoryAsFactory } from '@/state/store-slots';

const { QUANTITY, FROM_CLM } = AppStrings.orderReview;
const EXPRESS_ENDING = ' - Express Delivery';

function OrderReviewProductHeader({ time, shipmentNumber, hideShipmentTitle }: NonNullable<ReviewSection['header']>) {
  return (
    <View style={styles.header}>
      {!hideShipmentTitle && shipmentNumber > 0 && <Text style={styles.shipment}>{`Shipment ${shipmentNumber}`}</Text>}
      <View style={styles.timeBox}>
        <Text style={styles.time}>{hideShipmentTitle ? time.replace(EXPRESS_ENDING, '') : time}</Text>
      </View>
    </View>
  );
}

function OrderReviewProduct({ product, onPress }: { product: ReviewProduct; onPress: (productId: Id) => void }) {
  const { entity_id: productId, name, icon, buy_qty, mrp_subtotal, cart_subtotal } = product;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`View details for ${name}`}
      onPress={() => onPress(productId)}
      style={styles.product}
      testID={`orderReviewProduct-${productId}`}
    >
      <Image source={{ uri: icon }} contentFit="cover" style={styles.image} />
      <View style={styles.details}>
        <Text style={styles.name}>
          {`${name}  `}
          <Icon name="information-circle-outline" size={14} color={colors.gray.medium} />
        </Text>
        <View style={styles.row}>
          <Text style={styles.quantity}>{`${QUANTITY}: ${buy_qty}`}</Text>
          <View style={styles.prices}>
            {mrp_subtotal !== '' && <Text style={styles.mrp}>{mrp_subtotal}</Text>}
            <Text style={styles.price}>{cart_subtotal}</Text>
          </View>
        </View>
      </View>
    </Pressable>
  );
}

/** Lists the products of the order by shipment. */
export function OrderSummary({ groups, onProductPress }: { groups: ShipmentGroups; onProductPress: (productId: Id) => void }) {
  const { merged } = useDelivery();
  const { corlanemarket } = useKLVCategoryMap();
  const { sections, sisterMarket } = getReviewSections({
    groups,
    merge: merged.mergedConfig?.split,
    isMiniFactoryAsFactory: useIsMiniFactoryAsFactory(),
    daily: { isInStandardSlot: useIsKlvdStandardSlot(), deliveryType: useKlvDailyDeliveryType() },
  });
  // Use the index as the key: a product can be both a cart item and an add-on.
  const renderProduct = (product: ReviewProduct, index: number) => (
    <OrderReviewProduct key={index} product={product} onPress={onProductPress} />
  );
  return (
    <View>
      {sections.map(({ key, header, products }) => (
        <View key={key}>
          {header && <OrderReviewProductHeader {...header} />}
          {products.map(renderProduct)}
        </View>
      ))}
      {sisterMarket.length > 0 && (
        <View>
          <Text style={styles.sisterMarket}>{corlanemarket?.label || FROM_CLM}</Text>
          {sisterMarket.map(renderProduct)}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 6, marginTop: 16 },
  shipment: { ...typography.subtitle.default, color: colors.gray.dark },
  timeBox: {
    minHeight: 42,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: BorderRadius.SMALL,
    backgroundColor: colors.background.light,
  },
  time: { ...typography.body.default, color: colors.gray.extraDark },
  product: { minHeight: 44, flexDirection: 'row', gap: 12, marginTop: 16 },
  image: { alignSelf: 'flex-start', width: 47, aspectRatio: 1.5, borderRadius: 4, backgroundColor: colors.background.light },
  details: { flex: 1, gap: 2 },
  name: { ...typography.body.small, color: colors.neutral.black },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  quantity: { ...typography.body.small, color: colors.gray.medium },
  prices: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  mrp: { ...typography.strokedPrice.small, color: colors.gray.medium },
  price: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.black },
  sisterMarket: { ...typography.body.default, marginTop: 16, fontWeight: FontWeights.MEDIUM, color: colors.gray.dark },
});
