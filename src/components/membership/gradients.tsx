import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { colors } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';

interface Props {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Gradient of small golden elements, such as member prices, badges and borders. */
export const GoldGradient = ({ style, children }: Props) => (
  <LinearGradient colors={colors.subscription.gold_band} locations={[0, 0.4, 1]} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={style}>
    {children}
  </LinearGradient>
);

/** Background of the button that adds a membership plan to the cart. */
export const GoldGradientLarge = ({ style, children }: Props) => (
  <LinearGradient colors={colors.subscription.gold_button} locations={[0, 0.2, 0.5, 0.8, 1]} style={style}>
    {children}
  </LinearGradient>
);

/** Dark background for membership content, such as the membership screen and the plan in the cart. */
export const OrvaneGradient = ({ style, children }: Props) => (
  <LinearGradient colors={[colors.subscription.gradient_top, colors.subscription.gradient_bottom]} style={style}>
    {children}
  </LinearGradient>
);
