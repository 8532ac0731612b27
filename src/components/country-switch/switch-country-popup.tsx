import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CountryCodes } from '@/core/constants';
import type { Country } from '@/core/records/location';
import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Backdrop } from '@/design-system/backdrop';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { LocalImage } from '@/design-system/local-image';
import { Modal } from '@/design-system/modal';

import { LoadingFailed } from '../loading-failed';
import { getCountryFlag } from './country-flag';

interface SwitchCountryPopupProps {
  visible: boolean;
  onClose: () => void;
  selectedCountryCode?: string;
  onCountryPress: (code: string) => void;
  countries: readonly Country[] | undefined;
  title?: string;
  /** Background colour of the row with the selected country. */
  selectedColor?: string;
  /** Reloads the countries. If this is set, an empty list shows a retry button. */
  onReload?: () => unknown;
  /** Positions the card in the window. */
  containerStyle?: StyleProp<ViewStyle>;
}

export function SwitchCountryPopup({
  visible,
  onClose,
  selectedCountryCode = CountryCodes.IN,
  onCountryPress,
  countries = [],
  title,
  selectedColor = colors.line.extraLight,
  onReload,
  containerStyle,
}: SwitchCountryPopupProps) {
  if (!visible) return null;

  function pick(code: string): void {
    onClose();
    // The timeout lets the popup close before the screen behind it changes to the new country.
    if (code !== selectedCountryCode) setTimeout(() => onCountryPress(code));
  }

  return (
    <Modal visible transparent animationType="fade" onRequestClose={onClose}>
      <View style={StyleSheet.absoluteFill} testID="closeView">
        <Backdrop onPress={onClose} />
      </View>
      <View style={[styles.card, containerStyle]}>
        {title ? (
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
        ) : null}
        {onReload && !countries.length ? <LoadingFailed retry={onReload} /> : null}
        {countries.map(({ code, name }) => (
          <Pressable
            key={code}
            accessibilityRole="button"
            aria-selected={code === selectedCountryCode}
            onPress={() => pick(code)}
            style={[styles.row, code === selectedCountryCode && { backgroundColor: selectedColor }]}
            testID={`selectCountry-${code}`}
          >
            <LocalImage source={getCountryFlag(code)} resizeMode={LocalImage.resizeMode.contain} style={styles.flag} />
            <Text style={styles.name}>{name.toUpperCase()}</Text>
          </Pressable>
        ))}
      </View>
      <FullScreenLoader />
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    minWidth: 200,
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.neutral.white,
    overflow: 'hidden',
  },
  title: { ...typography.title.bold, padding: ScreenSpacing.DEFAULT, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL, minHeight: 48, paddingHorizontal: ScreenSpacing.DEFAULT },
  flag: { width: 22, height: 22 },
  name: { ...typography.subtitle.default },
});
