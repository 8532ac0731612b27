import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Experiment } from '@/analytics/feature-flags';
import { AppFooter } from '@/components/app-footer/app-footer';
import { LoadingFailed } from '@/components/loading-failed';
import { SubscriptionCartItem } from '@/components/membership/subscription-cart-item';
import type { CartItemModel, CartModel } from '@/core/records/cart';
import { to } from '@/core/result';
import { ScreenSpacing, colors } from '@/design-system';
import { refetchStaleCart, useCartQuery } from '@/features/cart/cart-api';
import { useSubscriptionState } from '@/state/subscription';

import { CartNotes } from './cart-notes';
import { CartProductCard } from './cart-product-card';
import { CartRecommendations } from './cart-recommendations';
import { CartScreenSkeletonLoader, EmptyCart } from './cart-states';
import { CompactCartCard } from './compact-cart-card';
import { useProceedToCheckout } from './use-proceed-to-checkout';

const renderCard = ({ item }: { item: CartItemModel }) => <CartProductCard cartItem={item} />;
const renderCompactCard = ({ item }: { item: CartItemModel }) => <CompactCartCard cartItem={item} />;

function CartPage({ cart }: { cart: CartModel }) {
  const [footerHeight, setFooterHeight] = useState(0);
  const proceedToCheckout = useProceedToCheckout(cart);
  const hasItems = cart.itemCount > 0;
  useEffect(() => {
    if (hasItems) Experiment.compactCartCard.trackCompactCartCardExperiment();
  }, [hasItems]);

  return (
    <View style={styles.page}>
      <FlatList
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        data={cart.products}
        keyExtractor={(item) => item.cart_item_id}
        renderItem={Experiment.compactCartCard.isNewVariant() ? renderCompactCard : renderCard}
        initialNumToRender={5}
        windowSize={5}
        ListHeaderComponent={<CartNotes cart={cart} />}
        ListFooterComponent={<BelowItems cart={cart} />}
        ListFooterComponentStyle={styles.wide}
        contentContainerStyle={[styles.content, { paddingBottom: footerHeight + ScreenSpacing.DEFAULT }]}
        ItemSeparatorComponent={Gap}
      />
      <AppFooter proceedToCheckout={proceedToCheckout} onHeightChange={setFooterHeight} />
    </View>
  );
}

function BelowItems({ cart }: { cart: CartModel }) {
  const { isVipAddToCardUpdating } = useSubscriptionState();
  return (
    <>
      <View style={styles.plan}>
        <SubscriptionCartItem />
      </View>
      {cart.itemCount <= 0 && !isVipAddToCardUpdating && <EmptyCart />}
      <CartRecommendations inCart={cart.products.map((item) => item.entity_id).join()} />
    </>
  );
}

const Gap = () => <View style={styles.gap} />;

export function CartScreen() {
  const { data: cart, isFetching, refetch } = useCartQuery();
  const isMissing = !cart;
  useFocusEffect(
    useCallback(() => {
      if (isMissing) void refetch();
      else void to(refetchStaleCart());
    }, [isMissing, refetch]),
  );
  if (cart) return <CartPage cart={cart} />;
  if (isFetching) return <CartScreenSkeletonLoader />;
  return (
    <View style={[styles.page, styles.content]}>
      <LoadingFailed retry={refetch} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { padding: ScreenSpacing.DEFAULT },
  gap: { height: 8 },
  plan: { marginHorizontal: ScreenSpacing.DEFAULT },
  wide: { marginTop: ScreenSpacing.DEFAULT, marginHorizontal: -ScreenSpacing.DEFAULT },
});
