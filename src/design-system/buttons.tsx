/*
 * Draws a pressable button in a small or a large variant. `Button` picks the variant by `size` and
 * hands the remaining props on. Each variant gathers type, accent color and disabled state into
 * one `look` object, from which the helpers in `button-styles` compute the container, icon and
 * text styles. The pressed state joins later, in the style callback of `Pressable`, so it reaches
 * the container style but not the icon or the text.
 */
import { Pressable, StyleSheet, type PressableProps, type StyleProp, type TextProps, type TextStyle, type ViewStyle } from 'react-native';

import {
  ButtonSize,
  ButtonTypes,
  IconPosition,
  computeContainerStyleByButtonType,
  computeIconStyleByButtonType,
  computeTextStyleByButtonType,
  defaultButtonStyle,
  largeButtonStyle,
  smallButtonStyle,
} from './button-styles';
import { Icon } from './icon';
import { IconSizes } from './icon-names';
import { Text } from './text';
import { colors } from './tokens';

/**
 * `children` and `style` are left out because the buttons build their own content and compute
 * their own container style. `disabled` is declared again as a plain boolean, since the type in
 * React Native also allows null.
 */
interface CommonProps extends Omit<PressableProps, 'children' | 'style' | 'disabled'> {
  title?: string;
  type?: ButtonTypes;
  accentColor?: string;
  disabled?: boolean;
  numberOfLines?: number;
  icon?: string;
  iconStyle?: StyleProp<TextStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * The style this adds comes after `titleStyle` in the arrays, so it wins where both set the same
   * property.
   */
  disableTextTransform?: boolean;
  /**
   * Defaults to true in both sizes, so a press is silent on Android unless the caller passes
   * false.
   */
  disableAndroidSound?: boolean;
}

interface SmallButtonProps extends CommonProps {
  ellipsizeMode?: TextProps['ellipsizeMode'];
  iconPosition?: IconPosition;
  /**
   * Applied after the computed container style, so it can override that style in the pressed and
   * disabled states, too.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

interface LargeButtonProps extends CommonProps {
  /** A left or right text turns the button into a bar with its texts at both ends. */
  leftText?: string;
  rightText?: string;
}

/**
 * `size` tells the two prop sets apart, so the compiler rejects `leftText` on a small button and
 * `iconPosition` on a large one.
 */
type ButtonProps = ({ size: typeof ButtonSize.SMALL } & SmallButtonProps) | ({ size: typeof ButtonSize.LARGE } & LargeButtonProps);

/**
 * `size` is taken out here and doesn't reach the `Pressable`. A value that matches neither size
 * renders nothing.
 */
export function Button({ size, ...props }: ButtonProps) {
  if (size === ButtonSize.SMALL) return <SmallButton {...props} />;
  if (size === ButtonSize.LARGE) return <LargeButton {...props} />;
  return null;
}

// A small button may be only 30 points high, but a touch target needs 44.
const SMALL_BUTTON_HIT_SLOP = { top: 7, bottom: 7, left: 4, right: 4 };

/**
 * The order around `{...props}` matters: a caller can replace the role and the hit slop, which
 * stand before it, but not the sound setting, `disabled` or the style callback, which stand after
 * it. Unlike the large button, this one renders its title element even if `title` is undefined.
 */
export function SmallButton({
  title,
  type = ButtonTypes.FILL,
  accentColor = colors.accent.primary,
  disabled = false,
  numberOfLines = 2,
  ellipsizeMode = 'tail',
  icon,
  iconPosition = IconPosition.LEFT,
  iconStyle,
  titleStyle,
  containerStyle,
  disableTextTransform = false,
  disableAndroidSound = true,
  ...props
}: SmallButtonProps) {
  const look = { type, accentColor, disabled };
  // Built once and then placed before or after the title, depending on `iconPosition`. An empty
  // icon name counts as no icon, and `iconStyle` comes last, so it overrides the computed style.
  const glyph = icon ? <Icon name={icon} size={12} style={[smallButtonStyle.icon, computeIconStyleByButtonType(look), iconStyle]} /> : null;
  return (
    <Pressable
      accessibilityRole="button"
      hitSlop={SMALL_BUTTON_HIT_SLOP}
      {...props}
      android_disableSound={disableAndroidSound}
      disabled={disabled}
      style={({ pressed }) => [smallButtonStyle.button, computeContainerStyleByButtonType({ ...look, pressed }), containerStyle]}
    >
      {iconPosition === IconPosition.LEFT && glyph}
      <Text
        numberOfLines={numberOfLines}
        ellipsizeMode={ellipsizeMode}
        style={[
          defaultButtonStyle.title,
          smallButtonStyle.text,
          computeTextStyleByButtonType(look),
          titleStyle,
          disableTextTransform && smallButtonStyle.noTextTransformation,
        ]}
      >
        {title}
      </Text>
      {iconPosition === IconPosition.RIGHT && glyph}
    </Pressable>
  );
}

/**
 * Renders the left text, icon, title and right text in this order and skips those that are empty.
 * With the left text "2 items", the right text "9.50" and no title, the bar shows just these two.
 * Either text alone is enough to switch on `splitContent`.
 */
export function LargeButton({
  title,
  leftText,
  rightText,
  type = ButtonTypes.FILL,
  accentColor = colors.accent.primary,
  disabled = false,
  numberOfLines = 2,
  icon,
  iconStyle,
  titleStyle,
  disableTextTransform = false,
  disableAndroidSound = true,
  ...props
}: LargeButtonProps) {
  const look = { type, accentColor, disabled };
  // Shared by the title and both side texts, but with different precedence. On the left text it
  // comes after the split styles, so `titleStyle` can override them. On the right text the split
  // styles come last and win.
  const textStyle: StyleProp<TextStyle> = [
    largeButtonStyle.text,
    Boolean(icon) && largeButtonStyle.textWithIcon,
    computeTextStyleByButtonType(look),
    titleStyle,
    disableTextTransform && largeButtonStyle.noTextTransformation,
  ];
  return (
    <Pressable
      accessibilityRole="button"
      {...props}
      android_disableSound={disableAndroidSound}
      disabled={disabled}
      style={({ pressed }) => [
        largeButtonStyle.button,
        Boolean(leftText || rightText) && largeButtonStyle.splitContent,
        computeContainerStyleByButtonType({ ...look, pressed }),
      ]}
    >
      {leftText ? (
        <Text numberOfLines={numberOfLines} style={[largeButtonStyle.splitText, largeButtonStyle.leftText, textStyle]}>
          {leftText}
        </Text>
      ) : null}
      {icon ? (
        <Icon name={icon} size={IconSizes.MEDIUM} style={[largeButtonStyle.icon, computeIconStyleByButtonType(look), iconStyle]} />
      ) : null}
      {title ? (
        <Text numberOfLines={numberOfLines} style={[defaultButtonStyle.title, textStyle]}>
          {title}
        </Text>
      ) : null}
      {rightText ? (
        // Flattened, so that `lineHeight: undefined` removes the line height. In a style array, react-native-web ignores it.
        <Text
          numberOfLines={numberOfLines}
          style={StyleSheet.flatten<TextStyle>([textStyle, largeButtonStyle.splitText, largeButtonStyle.rightText])}
        >
          {rightText}
        </Text>
      ) : null}
    </Pressable>
  );
}
