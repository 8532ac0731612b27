/*
 * Shows a banner, one pressable row per reason and a footer in a single scroll view, together with
 * a back button and an image popup. One state value links the rows to the popup: pressing a row
 * stores its image address, which opens the popup and switches the status bar colour. Closing the
 * popup stores an empty text again, which reverses both.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { Banner } from '@/components/banner/banner';
import { ImagePopup } from '@/components/media-popup/image-popup';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { useImageInset } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';

import { useWhyBanner, useWhyScreenData } from './use-why-screen-data';

/**
 * Keeps no state of its own: the parent decides through `onPress` what a press does. The title is
 * also part of the test ID, so a changed text changes that ID too.
 */
function Reason({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.reason} testID={`why-${title}`}>
      <View style={styles.mark} />
      <Text style={styles.title}>{title}</Text>
      <Icon name="chevron-up-outline" size={24} color={colors.accent.secondary} style={styles.chevron} />
    </Pressable>
  );
}

/** Lists the reasons to buy from Kelvaro, each with an image in a popup. */
export function WhyScreen() {
  const navigation = useNavigation();
  const { marginTop, top } = useImageInset();
  const paddingBottom = useBottomInset();
  const reasons = useWhyScreenData();
  const banner = useWhyBanner();
  // An empty text means that no popup is open. With the address as the only state, the popup can't
  // be open without an image.
  const [shownImage, setShownImage] = useState('');
  const close = () => setShownImage('');
  useStatusBarColorOnFocus(shownImage ? colors.why.image : colors.why.background);

  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      style={[styles.screen, { marginTop }]}
      contentContainerStyle={{ paddingBottom }}
    >
      <Banner imageURI={banner} wrapperStyles={styles.banner} />
      {reasons.map(({ title, popupImage }) => (
        <Reason key={title} title={title} onPress={() => setShownImage(popupImage)} />
      ))}
      <Text style={styles.footer}>{AppStrings.why.ALL_PRODUCTS_LISTED_ON_KELVARO}</Text>
      <View style={[styles.back, { top: top + 8 }]}>
        <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      </View>
      <ImagePopup
        isOpen={Boolean(shownImage)}
        uri={shownImage}
        isFullScreen
        showCloseButton={false}
        onPress={close}
        onClose={close}
        testID="imagePopup"
      />
    </ScrollView>
  );
}

/**
 * The back button is positioned absolutely inside the scrolled content, so it takes up no room
 * there and moves along with the content. `flex: 1` lets the title fill the row, which pushes the
 * chevron to the far edge. The icon points up, and the rotation by 90 degrees turns it to the
 * right.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.why.background },
  banner: { borderRadius: 0 },
  back: { position: 'absolute', left: 8 },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ScreenSpacing.SMALL,
    minHeight: 56,
    marginTop: ScreenSpacing.SMALL,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    paddingVertical: ScreenSpacing.SMALL,
    backgroundColor: colors.neutral.white,
  },
  mark: { width: 8, height: 8, backgroundColor: colors.accent.secondary },
  title: { ...typography.title.bold, flex: 1 },
  chevron: { transform: [{ rotate: '90deg' }] },
  footer: { ...typography.body.small, margin: ScreenSpacing.DEFAULT, textAlign: 'center', color: colors.gray.dark },
});
