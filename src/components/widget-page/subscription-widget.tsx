import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SubscriptionAds, SubscriptionStatusBanner } from '@/components/membership/membership-banner';
import { WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { ScreenSpacing } from '@/design-system';
import { useIsSubscriptionProductInCart } from '@/state/cart';
import { useIsActiveSubscriber } from '@/state/subscription';
import { useIsVipEnabled, useVipBannerInHomeScreen } from '@/state/vip-config';

/**
 * Returns the banner for a membership widget, or null. The `unit` of the widget decides what the banner shows: the membership status
 * of a member, or an advertisement for other signed-in customers. Members with a plan in the cart get the advertisement, too.
 */
function useSubscriptionBanner(unit: string | undefined): ReactNode {
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const isPlanInCart = useIsSubscriptionProductInCart();
  const isAdvertised = useVipBannerInHomeScreen();
  if (!isEnabled) return null;
  if (unit === WidgetUnits.EXPIRY) return isMember && !isPlanInCart ? <SubscriptionStatusBanner /> : null;
  if (unit !== WidgetUnits.COMPONENT) return null;
  return isPlanInCart || (!isMember && isAdvertised) ? <SubscriptionAds screen="home" /> : null;
}

export const SubscriptionWidget = memo(function SubscriptionWidget({ widget }: { widget: WidgetConfigItem }) {
  const banner = useSubscriptionBanner(widget.unit);
  return banner ? <View style={styles.widget}>{banner}</View> : null;
});

const styles = StyleSheet.create({ widget: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT } });
