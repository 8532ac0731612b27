import type { LinearGradientProps } from 'expo-linear-gradient';
import { View } from 'react-native';

interface Props extends LinearGradientProps {
  start?: { x: number; y: number } | null;
  end?: { x: number; y: number } | null;
}

/** A plain CSS gradient. expo-linear-gradient would measure every box first, and so render it twice. */
export function LinearGradient({ colors, locations, start, end, style, ...props }: Props) {
  const from = start ?? { x: 0, y: 0 };
  const to = end ?? { x: 0, y: 1 };
  const angle = 90 + (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
  const stops = colors.map((color, index) => `${String(color)}${locations ? ` ${(locations[index] ?? 0) * 100}%` : ''}`);
  return <View {...props} style={[style, { backgroundImage: `linear-gradient(${angle}deg, ${stops.join(', ')})` } as object]} />;
}
