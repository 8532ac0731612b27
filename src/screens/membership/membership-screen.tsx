import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OrvaneGradient } from '@/components/membership/gradients';
import { MembershipPage } from '@/components/membership/membership-page';
import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { useIsActiveSubscriber } from '@/state/subscription';
import { useIsVipEnabled } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

const RENDER_MS = 100;

/** Membership benefits and plans. */
export function VIPScreen() {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const bottom = useBottomInset();
  const { height } = useWindowDimensions();
  const { continueShopping } = useSubscriptionLabels();
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const page = useRef<ScrollView>(null);
  const offset = useRef(0);
  useStatusBarColorOnFocus(colors.subscription.gradient_top);

  const leave = () => (navigation.canGoBack() ? navigation.goBack() : openRoute(navigation, 'Home'));
  // The customer may have gone back before the plan is in the cart. Without this check, the screen below would close, too.
  const leaveIfOpen = () => void (navigation.isFocused() && leave());
  const scrollToFaq = () => void setTimeout(() => page.current?.scrollTo({ y: offset.current + height / 2, animated: true }), RENDER_MS);

  return (
    <OrvaneGradient style={styles.page}>
      <ScrollView
        ref={page}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={{ paddingBottom: bottom + ScreenSpacing.DEFAULT }}
      >
        <MembershipPage onAddToCart={leaveIfOpen} onFaqOpen={scrollToFaq} />
        {isEnabled && isMember && (
          <Pressable
            accessibilityRole="button"
            onPress={leave}
            style={[styles.continueButton, { marginBottom: bottom }]}
            testID="continueShopping"
          >
            <Text style={styles.continueText}>{continueShopping}</Text>
          </Pressable>
        )}
      </ScrollView>
      <View style={[styles.close, { top: top + 8 }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={AppStrings.product.CLOSE}
          hitSlop={8}
          onPress={leave}
          style={styles.closePress}
          testID="goBack"
        >
          <Icon name="close-outline" size={IconSizes.LARGE} color={colors.neutral.white} />
        </Pressable>
      </View>
    </OrvaneGradient>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  close: {
    position: 'absolute',
    right: 16,
    width: 54,
    height: 34,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.subscription.close_button,
  },
  closePress: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  continueButton: { width: 192, alignSelf: 'center', padding: 12, borderWidth: 2, borderColor: colors.neutral.white, borderRadius: 25 },
  continueText: { ...typography.title.semiBold, textAlign: 'center', color: colors.neutral.white },
});
