import { colors } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

const onDark = { div: { color: colors.neutral.white, fontSize: 14 } } as const;
const small = { color: colors.neutral.white, fontSize: 12, fontWeight: '500' } as const;
const centred = { textAlign: 'center', paddingHorizontal: 10 } as const;
const dark = { color: colors.gray.extraDark } as const;

interface Props {
  text: string;
  isSmall?: boolean;
  /** Below a plan. */
  isCentred?: boolean;
  /** Where the membership speaks on a white page. */
  isOnWhite?: boolean;
  /** CSS of the shop, in place of the app's own look. */
  style?: unknown;
}

/** A text of the shop on the ground of the membership. */
export const LightHtml = ({ text, isSmall = false, isCentred = false, isOnWhite = false, style }: Props) => (
  <LazyHTML
    body={typeof style === 'string' && style && !isOnWhite ? `<p style="${style}">${text}</p>` : `<div>${text}</div>`}
    tagsStyles={isSmall ? { div: { ...small, ...(isCentred && centred), ...(isOnWhite && dark) } } : onDark}
    enableProperListFormatting={!isSmall}
  />
);
