import { Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { Icon } from './icon';
import { colors } from './tokens';

interface BottomSheetCloseButtonProps {
  onPress: (event: GestureResponderEvent) => void;
  isSheetOpen: boolean;
  disabled?: boolean;
}

export function BottomSheetCloseButton({ onPress, isSheetOpen, disabled = false }: BottomSheetCloseButtonProps) {
  if (!isSheetOpen) return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={AppStrings.product.CLOSE}
      disabled={disabled}
      hitSlop={2}
      onPress={onPress}
      style={styles.button}
    >
      <View style={styles.circle} testID="bottomSheetCloseButton">
        <Icon name="close" size={24} color={colors.neutral.white} />
      </View>
    </Pressable>
  );
}

/** Returns a component that shows the close button as the handle of a sheet. */
export function createBottomSheetCloseHandle(onPress: BottomSheetCloseButtonProps['onPress'], isSheetOpen: boolean, disabled = false) {
  return function BottomSheetCloseHandle() {
    return <BottomSheetCloseButton onPress={onPress} isSheetOpen={isSheetOpen} disabled={disabled} />;
  };
}

const styles = StyleSheet.create({
  button: { position: 'absolute', top: -50, left: '50%', marginLeft: -15, zIndex: 999 },
  circle: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
});
