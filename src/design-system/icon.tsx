import { StyleSheet, Text, type TextProps } from 'react-native';

import appFont from '../../assets/fonts/icomoon-glyphs.json';
import ionicons from '../../assets/fonts/ionicons-glyphs.json';

const ioniconGlyphs = new Map(Object.entries(ionicons));
const appGlyphs = new Map(Object.entries(appFont));

interface IconProps extends Omit<TextProps, 'children'> {
  name: string;
  size?: number;
  color?: string;
  /** Uses the icon from Ionicons even if the app's own font has one with the same name. */
  showIconFromIonic?: boolean;
}

export function Icon({ name, size, color, showIconFromIonic = false, style, ...props }: IconProps) {
  const appGlyph = showIconFromIonic ? undefined : appGlyphs.get(name);
  const glyph = appGlyph ?? ioniconGlyphs.get(name);
  // The character of an icon means nothing to a screen reader, so hide the icon unless it has a label.
  const isDecoration = !props.accessibilityLabel && !props['aria-label'];
  return (
    <Text
      aria-hidden={isDecoration}
      selectable={false}
      {...props}
      allowFontScaling={false}
      style={[
        styles.glyph,
        size !== undefined && { fontSize: size },
        color !== undefined && { color },
        style,
        appGlyph === undefined ? styles.ionicons : styles.appFont,
      ]}
    >
      {glyph === undefined ? '' : String.fromCodePoint(glyph)}
    </Text>
  );
}

const styles = StyleSheet.create({
  glyph: { fontSize: 12, color: 'black' },
  // Also resets the weight: a text style could ask for a bold variant, which the icon fonts don't have.
  appFont: { fontFamily: 'icomoon', fontWeight: 'normal', fontStyle: 'normal' },
  ionicons: { fontFamily: 'Ionicons', fontWeight: 'normal', fontStyle: 'normal' },
});
