/*
 * Holds the design values that components share, and settles the differences between platforms
 * once, while the module loads. `textStyle` builds the text styles on top of `FONT_FAMILY`.
 * Shadows exist in two forms, one made by `iosShadow` and one as a plain `elevation`, and the
 * `SHADOW_` constants pick the form that suits the platform, so a component can spread them into a
 * style without its own check. The functions at the end test a colour and choose one for an order
 * status.
 */
import { Platform, type TextStyle, type ViewStyle } from 'react-native';

export const TEXT_FONT = 'Orkney';
/** Includes a fallback font on the web, for the time until the app's font has loaded and for characters that it lacks. */
export const FONT_FAMILY = Platform.OS === 'web' ? `${TEXT_FONT}, sans-serif` : TEXT_FONT;
export const HEADER_FONT_SIZE = 16;

export const FontWeights = {
  LIGHT: '300',
  REGULAR: '400',
  MEDIUM: '500',
  BOLD: '700',
} as const;

/**
 * The union '300' | '400' | '500' | '700', so that `textStyle` refuses other weights at compile
 * time. It depends on the `as const` above, without which it would widen to string.
 */
type Weight = (typeof FontWeights)[keyof typeof FontWeights];

function textStyle(fontSize: number, lineHeight: number | undefined, fontWeight: Weight) {
  const style = { fontFamily: FONT_FAMILY, letterSpacing: 0, fontSize, fontWeight } satisfies TextStyle;
  // Leaves the key out instead of setting it to undefined, because spreading a style with an
  // undefined `lineHeight` would erase one set before it. `price.large` is such a style: size 18
  // without a line height.
  return lineHeight === undefined ? style : { ...style, lineHeight };
}

/**
 * Both sizes of `typography.strokedPrice` are this one object, so a change here affects them
 * together. The literal type on 'line-through' is needed because `TextStyle` doesn't accept an
 * arbitrary string there.
 */
const strokedPrice = { ...textStyle(12, 19.6, FontWeights.REGULAR), textDecorationLine: 'line-through' as const };

export const typography = {
  defaults: { fontFamily: FONT_FAMILY },
  heading: { default: textStyle(24, 32, FontWeights.BOLD) },
  title: {
    bold: textStyle(16, 22.4, FontWeights.BOLD),
    semiBold: textStyle(16, 22.4, FontWeights.MEDIUM),
  },
  subtitle: { default: textStyle(14, 19.6, FontWeights.MEDIUM) },
  body: {
    default: textStyle(14, 21, FontWeights.REGULAR),
    small: textStyle(12, 19.6, FontWeights.REGULAR),
    extraSmall: textStyle(10, 15, FontWeights.REGULAR),
  },
  price: {
    small: textStyle(14, 16.8, FontWeights.BOLD),
    default: textStyle(16, 24, FontWeights.BOLD),
    large: textStyle(18, undefined, FontWeights.BOLD),
    extraLarge: textStyle(24, 28.8, FontWeights.BOLD),
  },
  strokedPrice: { small: strokedPrice, default: strokedPrice },
  button: {
    large: textStyle(14, 19.6, FontWeights.MEDIUM),
    small: textStyle(12, 19.6, FontWeights.REGULAR),
  },
} as const;

/**
 * Hex values with eight digits end in their alpha: `background.lightGreen` is `accent.primary`
 * with alpha 0d, which is 13 of 255 or about 5%. `line.extraLight` does the same with
 * `accent.secondary`. These copies don't follow when the accent colours change.
 */
export const colors = {
  accent: {
    primary: '#3C8031',
    secondary: '#7755A2',
  },
  state: {
    success: '#27AE60',
    warning: '#E2B93B',
    error: '#EB5757',
  },
  neutral: {
    black: '#1A1A1A',
    white: '#FFFFFF',
  },
  gray: {
    extraDark: '#333333',
    dark: '#4F4F4F',
    mediumDark: '#555',
    medium: '#828282',
    light: '#BDBDBD',
    extraLight: '#E0E0E0',
  },
  background: {
    medium: '#eeeeee',
    light: '#F5F9F5',
    lightGreen: '#3c80310d',
    grey: '#eeeeee',
    lightGrey: 'rgba(238, 240, 244, 1)',
    offers_pink: '#FDF2F7',
  },
  line: {
    medium: '#c9c9c9',
    light: '#F3F2F2',
    extraLight: '#7755a20d',
  },
  deliveryOtp: { background: '#FFFAEB', border: '#FDE68A' },
  tracking: { lavender: '#EDE6F6', violet: '#5E34B0', panel: '#ECEFF1', border: '#E4E4E4', moving: '#00E676' },
  extras: {
    orange: '#f17f21',
    lightOrange: '#ffc1071a',
    deliveryTime: '#666666',
    yellow: '#ff8f00',
    tax: '#868585',
    spice: 'red',
    orvane: '#734D94',
    pink: '#F72973',
    gold: '#EEAD0E',
    notice: '#de7e00',
    dailyPromotion: '#fff200',
    certificateScreen: '#fcf6e2',
    grey: '#6f6f6f',
    light_pink: '#E7B6C8',
    silver: '#ccc',
    highlight: '#F62872',
    selectedAddress: '#F1F8E9',
  },
  vip: {
    light_background: '#e2dde7',
    accent: '#3b115bcc',
    title: '#212121',
    number: '#401275',
    widget_background: '#300c4f',
    cart_background: '#3b115b0d',
  },
  subscription: {
    brand: '#653190',
    brand_light: '#ead9f9',
    text_on_gold: '#2D1245',
    text_on_pill: '#493808',
    background_dark: '#1b0d4c',
    gradient_top: '#7c21cc',
    gradient_bottom: '#1b0d4c',
    gold: '#FFE89C',
    gold_text: '#ffdf8a',
    gold_gradient: ['#DDC57D', '#FCF6BA'],
    gold_band: ['#BF933F', '#DDC57D', '#FCF6BA'],
    gold_button: ['#BF933F', '#DDC57D', '#FCF6BA', '#DDC57D', '#DDC57D'],
    veil: 'rgba(255, 255, 255, 0.1)',
    close_button: 'rgba(130, 130, 130, 0.5)',
  },
  overlay: {
    dot: 'rgba(0,0,0,0.2)',
    button: 'rgba(0,0,0,0.2)',
    imageButton: 'rgba(0,0,0,0.3)',
    closeButton: 'rgba(0,0,0,0.9)',
    backdrop: 'rgba(0,0,0,0.4)',
    caption: 'rgba(0,0,0,0.5)',
    grey: 'rgba(128,128,128,0.5)',
    footerShadow: 'rgba(0,0,0,0.07)',
  },
  landing: {
    background: '#471F76',
    pill: 'rgba(255,255,255,0.6)',
  },
  why: {
    background: '#D8D9DB',
    image: '#623783',
  },
  wallet: {
    border: '#d1526d',
    background: '#FDFAE9',
    text: '#52312b',
    message: '#fcdcbc',
    messageBorder: '#a26225',
  },
  countDown: { left: '#388D3C', past: '#D0E3CD' },
  prediction: {
    winnings: 'rgba(186,43,124,0.9)',
    selectedLine: 'rgba(186,43,124,0.8)',
    selected: 'rgba(186,43,124,0.2)',
    trend: '#43a047',
    prize: 'rgba(247,41,115,0.04)',
    highlight: 'rgba(235,87,87,0.06)',
  },
  skeleton: {
    dark: '#E1E9EE',
    light: '#F2F8FC',
  },
} as const;

export const Gradient = { START: '#f4b64d', END: '#f72973' } as const;

/** A gold gradient that is light in the middle. */
export const VipColor = ['#EBD698', '#F6EDBD', '#F9F3D3', '#F6EDBD', '#EBD698'] as const;

/**
 * The members are numbers, so they can be used in sums as well as in styles: the toast host adds
 * SMALL to the top inset, which turns an inset of 40 into 48.
 */
export enum ScreenSpacing {
  EXTRA_SMALL = 4,
  SMALL = 8,
  DEFAULT = 16,
  LARGE = 24,
  EXTRA_LARGE = 32,
}

export enum BorderRadius {
  SMALL = 4,
  LARGE = 8,
  EXTRA_LARGE = 10,
}

/**
 * The opacity is fixed at 1, so the alpha in `shadowColor` alone decides how strong the shadow is.
 * '#00000030' has alpha 30 in hex, which is 48 of 255 or about 19%, and '#00000090' has 144 of 255
 * or about 56%.
 */
function iosShadow(shadowColor: string, width: number, height: number): ViewStyle {
  return { shadowColor, shadowOffset: { width, height }, shadowOpacity: 1, shadowRadius: 10 };
}

export const IOS_BOX_SHADOW = iosShadow('#00000030', 6, 6);
export const IOS_BOX_SHADOW_LIGHT = iosShadow('#00000030', 0, 6);
/**
 * Without an offset, the shadow spreads evenly to all sides instead of falling below the element.
 */
export const IOS_BOX_SHADOW_EXTRA_LIGHT = iosShadow('#00000010', 0, 0);
export const IOS_BOX_SHADOW_DARK = iosShadow('#00000090', 0, 3);

/**
 * An elevation is a single number without an offset, so the variants can differ only in height:
 * extra light is 2, and the other three are 10.
 */
export const ANDROID_BOX_SHADOW: ViewStyle = { elevation: 10 };
export const ANDROID_BOX_SHADOW_LIGHT: ViewStyle = { elevation: 10 };
export const ANDROID_BOX_SHADOW_EXTRA_LIGHT: ViewStyle = { elevation: 2 };
export const ANDROID_BOX_SHADOW_DARK: ViewStyle = { elevation: 10 };

// Only Android supports `elevation`. Browsers use the same shadow properties as iOS.
const supportsElevation = Platform.OS === 'android';

/**
 * From here on, each constant holds either an elevation or the shadow properties, never both. Note
 * that SHADOW_EXTRA_DARK is made from the variants named DARK.
 */
export const SHADOW_DEFAULT = supportsElevation ? ANDROID_BOX_SHADOW : IOS_BOX_SHADOW;
export const SHADOW_LIGHT = supportsElevation ? ANDROID_BOX_SHADOW_LIGHT : IOS_BOX_SHADOW_LIGHT;
export const SHADOW_EXTRA_LIGHT = supportsElevation ? ANDROID_BOX_SHADOW_EXTRA_LIGHT : IOS_BOX_SHADOW_EXTRA_LIGHT;
export const SHADOW_EXTRA_DARK = supportsElevation ? ANDROID_BOX_SHADOW_DARK : IOS_BOX_SHADOW_DARK;

export const SPICE_LEVEL_LIMIT = 4;

/** Style rules for the HTML of product descriptions. */
export const productDescriptionTagsStyles = {
  div: { whiteSpace: 'pre' },
  img: { marginRight: 'auto' },
  ul: { whiteSpace: 'normal', paddingLeft: ScreenSpacing.SMALL },
} as const;

/** Returns true if a colour has the form #abc or #aabbcc. */
export function isValidHexColor(color: string | null | undefined): color is string {
  // Null and undefined become an empty string, which doesn't match. Spaces around the colour and
  // upper case are accepted for the test: ' #3C8031 ' passes, while '#3c80310d' fails for its
  // eight digits and 'red' for lacking the #.
  return /^#([0-9a-f]{3}|[0-9a-f]{6})$/.test((color ?? '').trim().toLowerCase());
}

/**
 * Ignores case, so 'Canceled' and 'CANCELED' both give the error colour. A missing or unknown
 * status falls through to the default and looks like an order without problems.
 */
export function getOrderStatusColor(status: string | null | undefined): string {
  switch ((status ?? '').toLowerCase()) {
    case 'canceled':
    case 'undelivered':
      return colors.state.error;
    case 'pending payment':
      return colors.extras.yellow;
    default:
      return colors.accent.primary;
  }
}
