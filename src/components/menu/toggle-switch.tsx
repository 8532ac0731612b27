import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, Pressable, StyleSheet } from 'react-native';

import { SHADOW_DEFAULT, colors } from '@/design-system/tokens';

const KNOB_LEFT = { off: 4, on: 21 };

interface ToggleSwitchProps {
  onToggle?: () => void;
  value: boolean;
  label?: string;
}

export function ToggleSwitch({ onToggle, value, label }: ToggleSwitchProps) {
  const [position] = useState(() => new Animated.Value(value ? 0 : 1));
  useEffect(() => {
    const motion = { toValue: value ? 1 : 0, duration: 100, easing: Easing.linear, useNativeDriver: Platform.OS !== 'web' };
    Animated.timing(position, motion).start();
  }, [position, value]);
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [KNOB_LEFT.off, KNOB_LEFT.on] });
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      aria-checked={value}
      hitSlop={8}
      onPress={onToggle}
      style={[styles.track, value && styles.on]}
    >
      <Animated.View style={[styles.knob, { transform: [{ translateX }] }]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  track: { width: 50, height: 30, borderRadius: 15, justifyContent: 'center', backgroundColor: colors.gray.light },
  on: { backgroundColor: colors.accent.secondary },
  knob: { width: 25, height: 25, borderRadius: 12.5, backgroundColor: colors.neutral.white, ...SHADOW_DEFAULT },
});
