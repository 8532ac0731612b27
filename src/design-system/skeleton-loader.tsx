import { StyleSheet, View, type DimensionValue, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { BorderRadius, colors } from './tokens';

interface SkeletonLoaderProps extends ViewProps {
  type?: 'circle' | (string & {});
  width?: DimensionValue;
  height?: DimensionValue;
  skeletonStyles?: StyleProp<ViewStyle>;
}

export function SkeletonLoader({ type, width, height, skeletonStyles, ...props }: SkeletonLoaderProps) {
  const size = type === 'circle' && typeof width === 'number' ? { width, borderRadius: width / 2 } : { width, height };
  return <View aria-hidden {...props} style={[styles.block, skeletonStyles, size]} />;
}

const styles = StyleSheet.create({
  block: { backgroundColor: colors.skeleton.dark, borderRadius: BorderRadius.SMALL },
});
