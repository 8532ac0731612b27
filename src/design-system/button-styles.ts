import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { BorderRadius, colors, typography } from './tokens';

export const ButtonSize = { SMALL: 'small', LARGE: 'large' } as const;
export type ButtonSize = (typeof ButtonSize)[keyof typeof ButtonSize];

export const ButtonTypes = { FILL: 'fill', OUTLINE: 'outline', CLEAR: 'clear' } as const;
export type ButtonTypes = (typeof ButtonTypes)[keyof typeof ButtonTypes];

export const IconPosition = { LEFT: 'left', RIGHT: 'right' } as const;
export type IconPosition = (typeof IconPosition)[keyof typeof IconPosition];

export enum ButtonOpacity {
  DISABLED = 0.7,
  PRESSED = 0.9,
  DEFAULT = 1,
}

/** Minimum height of a large button. Some screens leave this space below their content for a button at the bottom. */
export const LARGE_BUTTON_HEIGHT = 46;

export const defaultButtonStyle = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: ButtonOpacity.PRESSED },
  title: { textAlign: 'center' },
});

export const fillButtonStyle = StyleSheet.create({
  button: { backgroundColor: colors.accent.primary },
  disabled: { backgroundColor: colors.accent.primary, opacity: 0.5 },
  text: { color: colors.neutral.white },
  icon: { color: colors.neutral.white },
});

export const noFillButtonStyle = StyleSheet.create({
  button: { backgroundColor: 'transparent' },
  disabled: { borderColor: colors.gray.light },
  text: { color: colors.accent.primary },
  disabledText: { color: colors.gray.light },
  icon: { color: colors.accent.primary },
  disabledIcon: { color: colors.gray.light },
});

export const outlineButtonStyle = {
  ...noFillButtonStyle,
  ...StyleSheet.create({ button: { borderWidth: 1, borderColor: colors.accent.primary } }),
};

export const clearButtonStyle = {
  ...noFillButtonStyle,
  ...StyleSheet.create({ text: { textTransform: 'none' } }),
};

export const smallButtonStyle = StyleSheet.create({
  button: {
    ...StyleSheet.flatten(defaultButtonStyle.button),
    maxWidth: '100%',
    minHeight: 30,
    paddingHorizontal: 8,
    borderRadius: BorderRadius.SMALL,
  },
  text: { ...typography.button.small, flexShrink: 1, textTransform: 'uppercase' },
  icon: { marginRight: 6, marginBottom: 2 },
  noTextTransformation: { textTransform: 'none' },
});

export const largeButtonStyle = StyleSheet.create({
  button: {
    ...StyleSheet.flatten(defaultButtonStyle.button),
    minHeight: LARGE_BUTTON_HEIGHT,
    paddingHorizontal: 13,
    borderRadius: BorderRadius.LARGE,
  },
  text: { ...typography.button.large, flexShrink: 1, textTransform: 'uppercase' },
  textWithIcon: { textTransform: 'none' },
  splitText: { textTransform: 'capitalize' },
  leftText: { textAlign: 'left' },
  rightText: { textAlign: 'right', lineHeight: undefined },
  splitContent: { justifyContent: 'space-between' },
  icon: { marginRight: 8 },
  noTextTransformation: { textTransform: 'none' },
});

export function getButtonTypes(type: ButtonTypes | undefined) {
  return {
    isFillType: type === ButtonTypes.FILL,
    isOutlineType: type === ButtonTypes.OUTLINE,
    isClearType: type === ButtonTypes.CLEAR,
  };
}

interface Look {
  type: ButtonTypes | undefined;
  accentColor: string | undefined;
  disabled: boolean | null | undefined;
}

export function computeContainerStyleByButtonType({
  type,
  accentColor,
  disabled,
  pressed,
}: Look & { pressed: boolean }): StyleProp<ViewStyle>[] {
  const { isFillType, isOutlineType, isClearType } = getButtonTypes(type);
  return [
    isFillType && [fillButtonStyle.button, Boolean(accentColor) && { backgroundColor: accentColor }, disabled && fillButtonStyle.disabled],
    isOutlineType && [
      outlineButtonStyle.button,
      Boolean(accentColor) && { borderColor: accentColor },
      disabled && outlineButtonStyle.disabled,
    ],
    isClearType && clearButtonStyle.button,
    pressed && defaultButtonStyle.pressed,
  ];
}

export function computeTextStyleByButtonType({ type, accentColor, disabled }: Look): StyleProp<TextStyle>[] {
  const { isFillType, isOutlineType, isClearType } = getButtonTypes(type);
  if (isFillType) return [fillButtonStyle.text];
  if (!isOutlineType && !isClearType) return [];
  const look = isOutlineType ? outlineButtonStyle : clearButtonStyle;
  return [look.text, Boolean(accentColor) && { color: accentColor }, disabled && look.disabledText];
}

export function computeIconStyleByButtonType({ type, accentColor, disabled }: Look): StyleProp<TextStyle>[] {
  const { isFillType, isOutlineType, isClearType } = getButtonTypes(type);
  if (isFillType) return [fillButtonStyle.icon];
  if (!isOutlineType && !isClearType) return [];
  return [noFillButtonStyle.icon, Boolean(accentColor) && { color: accentColor }, disabled && noFillButtonStyle.disabledIcon];
}
