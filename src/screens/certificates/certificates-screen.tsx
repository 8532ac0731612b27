import { useNavigation } from '@react-navigation/native';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Grid } from '@/components/grid/grid';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { Icon, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image } from '@/design-system/image';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { useCountryCode } from '@/state/app-init';

import { getCertificatePage, useCertificatesAssetsAndStyles } from './use-certificates';

/** Layout of the icons in the free area of the background image. The UAE has a different image, and so a different layout. */
const UAE_LAYOUT = { columns: 2, gutter: 32, place: { top: '45%' }, firstIcon: { top: -14 } } as const;
const DEFAULT_LAYOUT = { columns: 1, gutter: 0, place: { top: '27%', left: '18%' }, firstIcon: { left: -14 } } as const;

export function CertificatesScreen() {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const paddingBottom = useBottomInset();
  const countryCode = useCountryCode();
  const isUAE = countryCode === CountryCodes.AE;
  const { bgImage, certificates } = useCertificatesAssetsAndStyles();
  const { columns, gutter, place, firstIcon } = isUAE ? UAE_LAYOUT : DEFAULT_LAYOUT;
  useStatusBarColorOnFocus(colors.extras.certificateScreen);

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <ScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom }}>
        <View>
          <DynamicHeightImage source={{ uri: bgImage }} fallbackAspectRatio={1} />
          <View style={[styles.icons, place]}>
            <Grid
              data={certificates}
              columns={columns}
              gutter={gutter}
              keyExtractor={({ image }) => image}
              renderItem={({ item, index }) => (
                <Pressable
                  accessibilityRole="link"
                  accessibilityLabel={item.name}
                  onPress={() => navigation.navigate('WebViewScreen', { url: getCertificatePage(item.openLinkOnPress, countryCode) })}
                  style={[{ width: isUAE ? item.smallWidth : item.largeWidth }, index === 0 && firstIcon]}
                  testID="goToWebView"
                >
                  <Image source={{ uri: item.image }} contentFit="contain" style={styles.icon} />
                </Pressable>
              )}
            />
          </View>
        </View>
      </ScrollView>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={AppStrings.product.CLOSE}
        hitSlop={8}
        onPress={navigation.goBack}
        style={[styles.close, { top: top + 8 }]}
        testID="goBack"
      >
        <Icon name="close-outline" size={32} color={colors.neutral.white} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.extras.certificateScreen },
  icons: { position: 'absolute', width: '100%', transform: [{ scale: 0.74 }] },
  icon: { width: '100%', aspectRatio: 1 },
  close: {
    position: 'absolute',
    right: 16,
    width: 54,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay.grey,
  },
});
