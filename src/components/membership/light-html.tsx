import { colors } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

const onDark = { div: { color: colors.neutral.white, fontSize: 14 } } as const;
const small = { color: colors.neutral.white, fontSize: 12, fontWeight: '500' } as const;
const centred = { textAlign: 'center', paddingHorizontal: 10 } as const;
const dark = { color: colors.gray.extraDark } as const;

interface Props {
  text: string;
  isSmall?: boolean;
  /** Adds centring to the default text style. Use it with `isSmall`. */
  isCentred?: boolean;
  /** Uses dark text, for a white background. Use it with `isSmall`. */
  isOnWhite?: boolean;
  /** CSS from the server, which replaces the default text style. Ignored with `isOnWhite`. */
  style?: unknown;
}

/** HTML from the server, in light text for the dark membership background. */
export const LightHtml = ({ text, isSmall = false, isCentred = false, isOnWhite = false, style }: Props) => (
  <LazyHTML
    body={typeof style === 'string' && style && !isOnWhite ? `<p style="${style}">${text}</p>` : `<div>${text}</div>`}
    tagsStyles={isSmall ? { div: { ...small, ...(isCentred && centred), ...(isOnWhite && dark) } } : onDark}
    enableProperListFormatting={!isSmall}
  />
);
