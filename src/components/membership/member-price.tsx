import { Pressable, StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { interpolate } from '@/core/app-strings';
import { ProductService, formatCompactPrice } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import { FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { getMemberAmountOfCartItem, getMemberPrice, getMemberPriceOfCartItem } from '@/features/membership/member-price';
import { useCurrency, usePriceText } from '@/state/app-init';
import { openBenefitSheet, type SubscriptionBenefitProduct } from '@/state/membership-sheet';
import { useIsEligibleForSubscriptionBenefit } from '@/state/subscription';
import { useIsVipEnabled, useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionBenefitMessage, useSubscriptionLabels } from '@/state/vip-texts';

import { GoldGradient } from './gradients';

interface PricePillProps {
  product: SubscriptionBenefitProduct;
  showBenefit: boolean;
  style?: StyleProp<ViewStyle>;
}

function PricePill({ product, showBenefit, style }: PricePillProps) {
  const priceText = usePriceText(formatCompactPrice);
  const { logoSmall } = useSubscriptionAssets();
  const message = useSubscriptionBenefitMessage({ benefitAmount: product.benefit });
  function open(): void {
    Analytics.trackSubscriptionPriceClick({ productId: String(product.entity_id) });
    openBenefitSheet(product);
  }
  return (
    <Pressable accessibilityRole="button" hitSlop={8} onPress={open} style={[styles.place, style]} testID="subscriptionPrice">
      <GoldGradient style={styles.pill}>
        <Image source={{ uri: logoSmall }} contentFit="contain" style={styles.logo} />
        <View>
          <View style={styles.row}>
            <Text style={styles.price}>{priceText(product.subscriptionPrice)}</Text>
            <Icon name="chevron-forward-outline" size={14} color={colors.subscription.text_on_gold} />
          </View>
          {showBenefit && message !== '' && <Text style={styles.benefit}>{message}</Text>}
        </View>
      </GoldGradient>
    </Pressable>
  );
}

interface SubscriptionPriceProps {
  product: ProductModel;
  showBenefit?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Member price of a product. A tap opens a sheet about the benefit. */
export function SubscriptionPrice({ product, showBenefit = true, style }: SubscriptionPriceProps) {
  const isEnabled = useIsVipEnabled();
  const currency = useCurrency();
  const offer = getMemberPrice(product);
  if (!isEnabled || !offer) return null;
  return (
    <PricePill
      style={style}
      showBenefit={showBenefit}
      product={{
        entity_id: product.entity_id,
        medium_image: product.medium_image,
        sellingPrice: ProductService.getSellingDisplayPrice({ product, currency }),
        subscriptionPrice: offer.price,
        benefit: offer.benefit,
      }}
    />
  );
}

/**
 * Shows the cashback for a cart item or, if there is only a discount, its member price. Only for customers who get it: members,
 * and customers with a membership plan in the cart.
 */
export function CartSubscriptionBenefit({ cartItem, style }: { cartItem: CartItemModel; style?: StyleProp<TextStyle> }) {
  const isEligible = useIsEligibleForSubscriptionBenefit();
  const priceText = usePriceText(formatCompactPrice);
  const { cartBenefitMessage } = useSubscriptionLabels();
  const amount = getMemberAmountOfCartItem(cartItem);
  if (!isEligible || !amount) return null;
  return <Text style={[styles.eligible, style]}>{interpolate(cartBenefitMessage, { amount: priceText(amount) })}</Text>;
}

/** Shows the member price of a cart item to customers who don't get it yet, to advertise the membership. */
export function CartSubscriptionPrice({ cartItem, image }: { cartItem: CartItemModel; image: string }) {
  const isEnabled = useIsVipEnabled();
  const isEligible = useIsEligibleForSubscriptionBenefit();
  const priceText = usePriceText(formatCompactPrice);
  const { entity_id, cart_total } = cartItem;
  const offer = getMemberPriceOfCartItem(cartItem);
  if (!isEnabled || isEligible || !offer) return null;
  return (
    <PricePill
      showBenefit
      product={{
        entity_id,
        medium_image: image,
        sellingPrice: priceText(cart_total),
        subscriptionPrice: offer.price,
        benefit: offer.benefit,
      }}
    />
  );
}

const styles = StyleSheet.create({
  place: { alignSelf: 'flex-start' },
  // As narrow as possible, to fit next to the prices on a product card.
  pill: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingRight: 2, borderRadius: 14 },
  logo: { width: 28, height: 28 },
  row: { flexDirection: 'row', alignItems: 'center' },
  price: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.subscription.text_on_gold },
  benefit: { ...typography.body.extraSmall, marginRight: 6, fontSize: 8, lineHeight: 10, color: colors.subscription.text_on_gold },
  eligible: {
    ...typography.body.small,
    alignSelf: 'flex-start',
    fontSize: 11,
    fontWeight: FontWeights.MEDIUM,
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    color: colors.subscription.brand,
    backgroundColor: colors.vip.light_background,
  },
});
