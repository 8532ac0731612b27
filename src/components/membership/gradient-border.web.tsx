import { StyleSheet } from 'react-native';

import { GoldGradient } from './gradients';

const whole = 'linear-gradient(#000 0 0)';

/** Golden border for the parent. The CSS mask shows only the padding of the gradient. */
export const GradientBorder = () => <GoldGradient style={styles.ring} />;

const styles = StyleSheet.create({
  ring: {
    position: 'absolute',
    top: -2,
    bottom: -2,
    left: -2,
    right: -2,
    padding: 2,
    borderRadius: 12,
    pointerEvents: 'none',
    ...({ mask: `${whole} content-box exclude, ${whole}` } as object),
  },
});
