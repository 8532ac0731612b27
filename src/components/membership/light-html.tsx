import { colors } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

const onDark = { div: { color: colors.neutral.white, fontSize: 14 } } as const;
const smallOnDark = { div: { color: colors.neutral.white, fontSize: 12, fontWeight: '500', textAlign: 'center' } } as const;
const onWhite = { div: { ...smallOnDark.div, color: colors.gray.extraDark } } as const;

interface Props {
  text: string;
  isSmall?: boolean;
  /** Where the membership speaks on a white page. */
  isOnWhite?: boolean;
  /** CSS of the shop, in place of the app's own look. */
  style?: unknown;
}

/** A text of the shop on the ground of the membership. */
export const LightHtml = ({ text, isSmall = false, isOnWhite = false, style }: Props) => (
  <LazyHTML
    body={typeof style === 'string' && style && !isOnWhite ? `<p style="${style}">${text}</p>` : `<div>${text}</div>`}
    tagsStyles={isOnWhite ? onWhite : isSmall ? smallOnDark : onDark}
    enableProperListFormatting
  />
);
