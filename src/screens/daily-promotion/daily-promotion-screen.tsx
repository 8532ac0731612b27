/*
 * Shows a promotion image with the customer's promo code and an invisible link laid over it. The
 * image and the link target come from the app's promotion data, and the code comes from the
 * customer state. The overlays are positioned in percentages of the scrolled content, so they
 * depend on the layout of the image itself.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { CustomIconNames, ScreenSpacing, Text, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { links } from '@/platform/links';
import { useKLVDailyPromo } from '@/state/app-init';
import { useKlvdPromoCode } from '@/state/customer';

/**
 * Promotes KLV Daily with a single image. The image has a gap for the customer's promo code, and shows a button. A transparent
 * Pressable covers this button.
 */
export function KLVDailyScreen() {
  const navigation = useNavigation();
  // The top inset is used twice: as padding of the page, and in the offset of the back button,
  // which is positioned absolutely and therefore ignores that padding.
  const { top } = useSafeAreaInsets();
  const paddingBottom = useBottomInset();
  // The promotion may be undefined. The image then has no URI and the link does nothing, but the
  // back button still works.
  const promotion = useKLVDailyPromo();
  const code = useKlvdPromoCode();
  const link = promotion?.dl_link_checkout;
  // Without a link, a press has no effect. The void operator discards the result, so the press
  // handler returns nothing.
  const handleDownloadKlvd = () => void (link && to(links.openExternally(link)));
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <ScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom }}>
        <DynamicHeightImage source={{ uri: promotion?.page }} fallbackAspectRatio={1} />
        <View style={styles.code}>
          <Text selectable style={styles.codeText}>
            {code}
          </Text>
        </View>
        <Pressable
          accessibilityRole="link"
          accessibilityLabel={AppStrings.screenTitle.GROCERIES}
          onPress={handleDownloadKlvd}
          style={styles.button}
          testID="openDailyStore"
        />
      </ScrollView>
      <View style={[styles.back, { top: top + ScreenSpacing.DEFAULT }]}>
        <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      </View>
    </View>
  );
}

/**
 * The image is the only child of the scrolled content that takes up space, so its height largely
 * decides where 'bottom: 9%' and 'bottom: 2%' fall. Another child in the normal flow would shift
 * the code box and the link away from their places on the image. The minimum size keeps the code
 * box visible when there is no code.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.extras.dailyPromotion },
  back: { position: 'absolute', left: ScreenSpacing.SMALL },
  code: {
    position: 'absolute',
    right: '11%',
    bottom: '9%',
    minWidth: 40,
    minHeight: 24,
    padding: 4,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    backgroundColor: colors.neutral.white,
  },
  codeText: { fontSize: 20, lineHeight: 20, color: colors.neutral.black },
  button: { position: 'absolute', left: 0, right: 0, bottom: '2%', height: 100 },
});
