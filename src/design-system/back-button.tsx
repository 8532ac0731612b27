import { Pressable, StyleSheet, type GestureResponderEvent } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { Icon } from './icon';
import { colors } from './tokens';

interface BackButtonProps {
  goBack: (event: GestureResponderEvent) => void;
  icon?: string;
  color?: string;
}

export function BackButton({ goBack, icon = 'arrow-back-outline', color = colors.neutral.black }: BackButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={icon === 'close' ? AppStrings.product.CLOSE : AppStrings.product.GO_BACK}
      hitSlop={10}
      onPress={goBack}
      style={({ pressed }) => pressed && styles.pressed}
      testID="goBack"
    >
      <Icon name={icon} size={24} color={color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
