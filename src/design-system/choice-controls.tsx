/*
 * Draws the icons for a check box and a radio button. Both are purely visual and keep no state:
 * the parent passes `isActive` and renders again to change them.
 */
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { Icon } from './icon';
import { colors } from './tokens';

interface ChoiceProps {
  isActive?: boolean;
  color?: string;
  size?: number;
  style?: StyleProp<TextStyle>;
}

/**
 * Without a `size` the glyph gets a font size of 24. A caller's own `style` replaces this default
 * completely.
 */
const glyphStyle = (size: number | undefined) => (size === undefined ? styles.glyph : undefined);

/** Shows whether an option is selected. The row around the check box handles the taps. */
export function CheckBox({ isActive, color = colors.accent.primary, size, style = glyphStyle(size) }: ChoiceProps) {
  return <Icon name={isActive ? 'checkbox' : 'square-outline'} size={size} color={isActive ? color : colors.gray.light} style={style} />;
}

/**
 * Keeps its color when inactive, whereas an inactive check box turns gray.
 */
export function RadioButton({ isActive, color = colors.accent.primary, size, style = glyphStyle(size) }: ChoiceProps) {
  return <Icon name={isActive ? 'radio-button-on' : 'radio-button-off'} size={size} color={color} style={style} />;
}

const styles = StyleSheet.create({ glyph: { fontSize: 24 } });
