import MaskedView from '@react-native-masked-view/masked-view';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { Text, colors } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';

export interface GradientTextProps {
  children: string;
  style?: StyleProp<TextStyle>;
}

/** Heading with a golden gradient. */
export function GradientText({ children, style }: GradientTextProps) {
  const text = <Text style={style}>{children}</Text>;
  return (
    <View accessible accessibilityRole="header" accessibilityLabel={children}>
      <MaskedView maskElement={text}>
        <LinearGradient colors={colors.subscription.gold_gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }}>
          {/* The invisible text gives the gradient the size of the heading. */}
          <View style={styles.unseen}>{text}</View>
        </LinearGradient>
      </MaskedView>
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
