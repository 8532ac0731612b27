import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';

const { USE_CURRENT_LOCATION, WE_ARE_UNABLE_TO_GET_YOUR_LOCATION } = AppStrings.localitySelection;

interface UseCurrentLocationButtonProps {
  onPress: () => void;
  showError?: boolean;
  accentColor?: string;
  showWithBorder?: boolean;
}

export function UseCurrentLocationButton({
  onPress,
  showError = false,
  accentColor = colors.accent.secondary,
  showWithBorder = false,
}: UseCurrentLocationButtonProps) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={showWithBorder && styles.box} testID="currentLocation">
      <View style={[styles.row, showWithBorder && styles.centred]}>
        <Icon name="navigate" size={IconSizes.MEDIUM} color={accentColor} />
        <Text style={[styles.text, { color: accentColor }]}>{USE_CURRENT_LOCATION}</Text>
      </View>
      {showError && !showWithBorder && <Text style={styles.error}>{WE_ARE_UNABLE_TO_GET_YOUR_LOCATION}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: colors.gray.light, borderRadius: BorderRadius.LARGE },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 44 },
  centred: { justifyContent: 'center' },
  text: { ...typography.title.semiBold, fontWeight: FontWeights.MEDIUM },
  error: { ...typography.body.small, color: colors.gray.dark, marginLeft: 30, marginBottom: ScreenSpacing.SMALL },
});
