import { StyleSheet, View } from 'react-native';

import { useGetLoaderStateAtom } from './loader';
import { Spinner, type SpinnerProps } from './spinner';
import { ScreenSpacing } from './tokens';

/** Covers its parent while the shared loader is on, and takes all presses. */
export function FullScreenLoader({ backdrop = true, ...props }: SpinnerProps) {
  const isShown = useGetLoaderStateAtom();
  if (!isShown) return null;
  return (
    <View accessibilityViewIsModal onStartShouldSetResponder={() => true} style={styles.layer}>
      <View style={[styles.area, backdrop && styles.dimmed]}>
        <Spinner {...props} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  area: { flex: 1, padding: ScreenSpacing.DEFAULT, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.3)' },
});
