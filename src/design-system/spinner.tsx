import { ActivityIndicator, StyleSheet, View, type ActivityIndicatorProps } from 'react-native';

import { colors } from './tokens';

export interface SpinnerProps extends ActivityIndicatorProps {
  backdrop?: boolean;
}

export function Spinner({ backdrop = false, ...props }: SpinnerProps) {
  return (
    <View style={[styles.box, backdrop && styles.backdrop]}>
      <ActivityIndicator color={colors.accent.primary} size="large" {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.25)' },
});
