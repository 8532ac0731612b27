/*
 * Renders the buttons that a product card shows in place of a quantity control. They hold no
 * state: the caller decides what a press does and which look applies. The style sheet is exported
 * because the quantity control reuses its box and borders, so a change to those styles affects
 * both.
 */
import { Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';

type OnPress = (event: GestureResponderEvent) => void;

const { ADD_BUTTON, SELECT_BUTTON } = AppStrings.product;

/**
 * Without the solid border, the button is also lower (34 instead of 40) and its text shrinks from
 * 13 to 12.
 */
export function SelectButton({ onPress, solidBorder = true }: { onPress: OnPress; solidBorder?: boolean }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.box, solidBorder ? styles.solid : styles.faint, pressed && styles.pressed]}
      testID="selectButton"
    >
      <Text style={[styles.text, !solidBorder && styles.smallText]}>{SELECT_BUTTON}</Text>
      <Icon name="chevron-forward-outline" size={14} color={colors.accent.primary} />
    </Pressable>
  );
}

export function AddToCartButton({
  name,
  onPress,
  showFillColor = false,
  solidBorder = true,
}: {
  name: string;
  onPress: OnPress;
  /**
   * The fill style comes after the border style and overrides its minimum height, so a filled
   * button with a solid border is 34 high, not 40.
   */
  showFillColor?: boolean;
  solidBorder?: boolean;
}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Add ${name}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.box,
        solidBorder ? styles.solid : styles.faint,
        showFillColor && styles.filled,
        pressed && styles.pressed,
      ]}
      testID="addToCart"
    >
      <Text style={[styles.text, showFillColor && styles.textOnFill]}>{ADD_BUTTON}</Text>
    </Pressable>
  );
}

interface AddButtonWithVariantsProps {
  name: string;
  onPress: OnPress;
  numberOfVariants: number;
}

export function AddButtonWithVariants({ name, onPress, numberOfVariants }: AddButtonWithVariantsProps) {
  // 1 gives "1 option" and 3 gives "3 options". 0 gives an empty string, which removes both the
  // strip below the text and the ending of the accessibility label, but the button can still be
  // pressed.
  const options = numberOfVariants > 0 ? `${numberOfVariants} ${numberOfVariants === 1 ? 'option' : 'options'}` : '';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={options ? `Add ${name}, ${options}` : `Add ${name}`}
      onPress={onPress}
      style={({ pressed }) => [styles.box, styles.solid, styles.withVariants, pressed && styles.pressed]}
      testID="addWithVariants"
    >
      <Text style={[styles.text, styles.textOverVariants]}>{ADD_BUTTON}</Text>
      {options !== '' && (
        <View style={styles.variants}>
          <Text style={styles.variantsText}>{options}</Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The faint border appends the alpha digits `33` (20% opacity) to the accent color, which
 * therefore has to be a six-digit hex value. With variants, the line heights 22 and 14 plus two
 * borders add up to 38, which fits the minimum height of 40. The hidden overflow clips the colored
 * strip to the rounded corners.
 */
export const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 80,
    borderWidth: 1,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  solid: { minHeight: 40, borderColor: colors.accent.primary },
  faint: { minHeight: 34, borderColor: `${colors.accent.primary}33` },
  filled: { minHeight: 34, backgroundColor: colors.accent.primary },
  pressed: { opacity: 0.6 },
  text: {
    ...typography.button.large,
    fontSize: 13,
    fontWeight: FontWeights.BOLD,
    color: colors.accent.primary,
    textTransform: 'uppercase',
  },
  smallText: { fontSize: 12 },
  textOnFill: { color: colors.neutral.white },
  withVariants: { flexDirection: 'column', overflow: 'hidden' },
  textOverVariants: { lineHeight: 22 },
  variants: { alignSelf: 'stretch', alignItems: 'center', backgroundColor: colors.background.lightGreen },
  variantsText: { ...typography.body.extraSmall, fontSize: 9, lineHeight: 14, color: colors.accent.primary },
});
