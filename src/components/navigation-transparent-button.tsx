import { Pressable, StyleSheet, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Icon, IconSizes, colors } from '@/design-system';

interface NavigationTransparentButtonProps extends Omit<PressableProps, 'style' | 'children'> {
  iconName: string;
  iconSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** Round close or back button, also for use on images. For any other icon, set an `accessibilityLabel`. */
export function NavigationTransparentButton({ iconName, iconSize = IconSizes.MEDIUM, style, ...props }: NavigationTransparentButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={iconName.startsWith('close') ? AppStrings.product.CLOSE : AppStrings.product.GO_BACK}
      hitSlop={8}
      {...props}
      style={[styles.button, style]}
    >
      <Icon name={iconName} size={iconSize} color={colors.neutral.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 35,
    height: 35,
    margin: 8,
    borderRadius: 35,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay.button,
  },
});
