import type { ReactNode } from 'react';
import { Platform, Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { Text } from './text';
import { FontWeights, colors, typography } from './tokens';

interface FieldFrameProps {
  label: string;
  accentColor: string;
  onPress: (event: GestureResponderEvent) => void;
  children: ReactNode;
  /** Shown at the right end of the field. */
  accessory?: ReactNode;
}

/** The layout that form fields and phone number fields share: a label above an underlined input. */
export function FieldFrame({ label, accentColor, onPress, children, accessory }: FieldFrameProps) {
  return (
    // Keyboards and screen readers skip the frame itself and focus the elements inside.
    <Pressable accessible={false} focusable={false} tabIndex={-1} onPress={onPress} style={styles.frame} testID="textInputPress">
      <Text style={[styles.label, { color: accentColor }]}>{label}</Text>
      <View style={styles.row}>
        <View style={styles.line}>
          {children}
          <View style={styles.rule} />
        </View>
        {accessory}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  label: { ...typography.body.small, fontWeight: FontWeights.MEDIUM, textTransform: 'uppercase' },
  row: { minHeight: 24, flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1 },
  rule: { width: '100%', height: 1, marginTop: 8, backgroundColor: colors.line.light },
});

export const fieldTextStyles = StyleSheet.create({
  input: {
    ...typography.body.default,
    lineHeight: Platform.OS === 'ios' ? 14 : undefined,
    padding: 0,
    paddingTop: 8,
    textAlign: 'left',
    color: colors.neutral.black,
  },
});
