import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';

import { BorderRadius, Text, colors, typography } from '@/design-system';

/** Promotion message for a filled cart. It may link to a product. */
export function CartPromotion({ message, urlKey }: { message?: string; urlKey?: string }) {
  const navigation = useNavigation();
  if (!message) return null;
  return (
    <Pressable
      accessibilityRole={urlKey ? 'button' : 'text'}
      disabled={!urlKey}
      onPress={() => navigation.navigate('Product', { urlKey, hasUrlKey: 1 })}
      style={({ pressed }) => [styles.box, pressed && styles.pressed]}
      testID="cartPromotion"
    >
      <Text style={styles.text}>{message}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    justifyContent: 'center',
    minHeight: 44,
    padding: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.accent.secondary,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: `${colors.accent.secondary}15`,
  },
  pressed: { opacity: 0.7 },
  text: { ...typography.body.default, fontSize: 13, lineHeight: 18, color: colors.gray.extraDark },
});
