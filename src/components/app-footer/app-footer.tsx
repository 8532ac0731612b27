import { StyleSheet, View } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';
import { useCanShowTrackForActiveOrder } from '@/state/active-orders';
import { useCartItemCount } from '@/state/cart';

import { TrackOrderMessage } from '../orders/track-order-message';
import { Celebration } from './celebration';
import { CheckoutButton, ViewCartButton } from './checkout-buttons';
import { FloatingButton } from './floating-button';
import { useCartOffer } from './offer-progress';
import { OfferRow } from './offer-row';
import { ProductPageFooter } from './product-page-footer';

interface AppFooterProps {
  /** Called when the checkout button is tapped. Without this prop, the footer has no checkout button. */
  proceedToCheckout?: () => void;
  showViewCart?: boolean;
  showFloatingButton?: boolean;
  showProductFooter?: boolean;
  /** True to show the status of the active order. If the cart has items, the cart offer takes precedence. */
  showTrackOrder?: boolean;
  product?: ProductModel;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
  /** Called with the height of the footer without the floating button, so that the screen can add this space below its content. */
  onHeightChange?: (height: number) => void;
}

/** Footer that floats over the shopping screens: next cart offer or order status, product price, and cart or checkout button. */
export function AppFooter({
  proceedToCheckout,
  showViewCart = false,
  showFloatingButton = false,
  showProductFooter = false,
  showTrackOrder = false,
  product,
  analyticsOrigin,
  analyticsSearchKey,
  onHeightChange,
}: AppFooterProps) {
  const bottomInset = useBottomInset();
  const hasItems = useCartItemCount() > 0;
  const { offer, total, isUnlocked, isNewlyUnlocked } = useCartOffer();
  const isOrderComing = useCanShowTrackForActiveOrder();
  // With an empty cart, the status of an order in progress replaces the cart offer.
  const hasOrderStatus = showTrackOrder && (!offer || (isOrderComing && !hasItems));
  const soldProduct = showProductFooter && product?.in_stock ? product : null;
  const isPanel = Boolean(offer || soldProduct);
  const buttonSpace = offer ? 0 : ScreenSpacing.DEFAULT;

  return (
    <View pointerEvents="box-none" style={styles.overlay}>
      {showFloatingButton && <FloatingButton />}
      <View
        onLayout={({ nativeEvent }) => onHeightChange?.(nativeEvent.layout.height)}
        pointerEvents={isPanel ? 'auto' : 'box-none'}
        style={isPanel && [styles.panel, offer && styles.rounded]}
      >
        {hasOrderStatus && <TrackOrderMessage />}
        {offer && !hasOrderStatus && <OfferRow offer={offer} total={total} isUnlocked={isUnlocked} />}
        {hasItems && (proceedToCheckout || showViewCart) && (
          <View style={[styles.button, { paddingTop: buttonSpace, paddingBottom: soldProduct ? buttonSpace : bottomInset }]}>
            {proceedToCheckout ? <CheckoutButton proceedToCheckout={proceedToCheckout} /> : <ViewCartButton />}
          </View>
        )}
        {soldProduct && <ProductPageFooter product={soldProduct} {...{ analyticsOrigin, analyticsSearchKey }} />}
      </View>
      {isNewlyUnlocked && <Celebration />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Without `isolation`, Android renders the footer on top of a sheet that is open above it, because the footer has a shadow.
  overlay: { position: 'absolute', left: 0, right: 0, bottom: 0, isolation: 'isolate' },
  panel: { backgroundColor: colors.neutral.white, ...SHADOW_EXTRA_DARK },
  rounded: { borderTopLeftRadius: 20, borderTopRightRadius: 20 },
  button: { paddingHorizontal: ScreenSpacing.DEFAULT },
});
