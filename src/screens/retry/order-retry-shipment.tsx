import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { ShipmentItem } from '@/components/delivery/shipment-item';
import { AppStrings } from '@/core/app-strings';
import { trimPriceZeros } from '@/core/product-service';
import { BorderRadius, Button, ButtonSize, ButtonTypes, FontWeights, Icon, Popup, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import { Image } from '@/design-system/image';
import type { PaymentStatus, UnpaidProduct, UnpaidShipment } from '@/features/payments/payment-status';
import { useCurrency } from '@/state/app-init';

const quantityOf = ({ qty }: UnpaidProduct): number => Number(qty) || 1;

const ProductLine = ({ product }: { product: UnpaidProduct }) => (
  <View style={styles.line}>
    <Icon name="play" size={8} color={colors.gray.medium} />
    <Text numberOfLines={1} style={styles.text}>{`${quantityOf(product)} x ${product.name ?? ''}`}</Text>
  </View>
);

/** Shows the first product of a shipment, and the others on request. */
function ShipmentLines({ slot, products: [first, ...others] }: UnpaidShipment) {
  const [isOpen, setOpen] = useState(false);
  return (
    <View>
      <Text style={styles.slot}>{slot}</Text>
      {first && <ProductLine product={first} />}
      <FadeIn isShown={isOpen} duration={300}>
        {others.map((product, index) => (
          <ProductLine key={`${product.product_id}-${index}`} product={product} />
        ))}
      </FadeIn>
      {others.length > 0 && (
        <Pressable accessibilityRole="button" aria-expanded={isOpen} hitSlop={10} onPress={() => setOpen(!isOpen)} testID="toggleViewPress">
          <Text style={styles.link}>{isOpen ? 'View Less' : 'View More'}</Text>
        </Pressable>
      )}
    </View>
  );
}

/** Shipment with product images, for an order that the customer can still edit. */
function OrderShipment({ shipment: { slot, products }, count }: { shipment: UnpaidShipment; count: number }) {
  return (
    <View>
      <Text style={styles.slot}>{slot}</Text>
      {products.slice(0, count).map((product, index) => (
        <View key={`${product.product_id}-${index}`} style={styles.product}>
          <Image source={{ uri: product.image }} contentFit="contain" style={styles.image} />
          <Text numberOfLines={2} style={styles.name}>
            {product.name}
          </Text>
          <Text style={styles.text}>{`x ${quantityOf(product)}`}</Text>
        </View>
      ))}
      {products.length > count && <Text style={styles.more}>{`${products.length - count} More`}</Text>}
    </View>
  );
}

const ShipmentInPopup = ({ slot, products }: UnpaidShipment) => (
  <View>
    <Text style={styles.slot}>{slot}</Text>
    {products.map((product, index) => (
      <ShipmentItem
        key={`${product.product_id}-${index}`}
        imageURI={product.image}
        title={product.name}
        productID={product.product_id}
        qty={quantityOf(product)}
      />
    ))}
  </View>
);

/** Returns how many products to show per shipment: fewer shipments leave room for more products. */
const getCountPerShipment = (shipments: number): number => (shipments > 2 ? 1 : shipments === 2 ? 2 : 4);

/** Types of shipments, fastest first. Shipments are sorted in this sequence if the customer can still edit the order. */
const SOONEST_FIRST = ['express', 'mini_factory', 'standard', 'klvdaily'];
const bySoonest = (one: UnpaidShipment, other: UnpaidShipment): number =>
  SOONEST_FIRST.indexOf(one.kind) - SOONEST_FIRST.indexOf(other.kind);

/** Summary of the unpaid order. It scrolls if it is long, so that it doesn't push the buttons below it too far down. */
export function OrderRetryShipment({ status, canEditCart }: { status: PaymentStatus; canEditCart: boolean }) {
  const currency = useCurrency();
  const [isOpen, setOpen] = useState(false);
  const maxHeight = useWindowDimensions().height * 0.55;
  const { orderId, amountPending } = status;
  const shipments = canEditCart ? [...status.shipments].sort(bySoonest) : status.shipments;
  const items = shipments.flatMap(({ products }) => products).length;
  const count = getCountPerShipment(shipments.length);
  const amount = `${currency}${trimPriceZeros(amountPending)}`;
  return (
    <View style={[styles.box, { maxHeight }]}>
      <View style={styles.header}>
        {canEditCart && items > 0 ? (
          <Text style={styles.title}>{`${items} ${items > 1 ? 'items' : 'item'} | Order Total: ${amount}`}</Text>
        ) : (
          <>
            <Text style={styles.title}>{`Order #${orderId}`}</Text>
            <Text style={[styles.title, styles.amount]}>{amount}</Text>
          </>
        )}
      </View>
      <ScrollView nestedScrollEnabled bounces={false} overScrollMode="never" contentContainerStyle={styles.list}>
        {shipments.map((shipment) =>
          canEditCart ? (
            <OrderShipment key={shipment.kind} shipment={shipment} count={count} />
          ) : (
            <ShipmentLines key={shipment.kind} {...shipment} />
          ),
        )}
        {canEditCart && items > (count === 1 ? 3 : 4) && (
          <Pressable accessibilityRole="button" hitSlop={10} onPress={() => setOpen(true)} testID="viewAllClick">
            <Text style={styles.link}>View All</Text>
          </Pressable>
        )}
      </ScrollView>
      <Popup
        visible={isOpen}
        width={90}
        title={AppStrings.orderRetry.ITEMS_ADDED_TO_CART}
        onClose={() => setOpen(false)}
        body={
          <ScrollView style={styles.popup}>
            {shipments.map((shipment) => (
              <ShipmentInPopup key={shipment.kind} {...shipment} />
            ))}
          </ScrollView>
        }
        footer={
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            accentColor={colors.gray.light}
            title={AppStrings.product.CLOSE}
            titleStyle={styles.close}
            onPress={() => setOpen(false)}
            testID="shipmentCloseButton"
          />
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  header: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, padding: 12, backgroundColor: colors.background.light },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD },
  amount: { color: colors.accent.primary },
  list: { gap: 16, padding: 12 },
  slot: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.accent.secondary },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 6 },
  text: { ...typography.body.default, flexShrink: 1 },
  product: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12 },
  image: { width: '15%', aspectRatio: 1 / 0.65, borderRadius: BorderRadius.SMALL },
  name: { ...typography.body.default, flex: 1 },
  link: {
    ...typography.body.default,
    marginTop: 8,
    fontWeight: FontWeights.MEDIUM,
    color: colors.accent.secondary,
    textDecorationLine: 'underline',
  },
  more: { ...typography.body.default, marginTop: 8, fontWeight: FontWeights.BOLD },
  popup: { marginVertical: 12 },
  close: { color: colors.gray.dark },
});
