import { Suspense } from 'react';

import { colors } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

const onDark = { div: { color: colors.neutral.white, fontSize: 14 } } as const;
const smallOnDark = { div: { color: colors.neutral.white, fontSize: 12, fontWeight: '500', textAlign: 'center' } } as const;

interface Props {
  text: string;
  isSmall?: boolean;
  /** CSS of the shop, in place of the app's own look. */
  style?: unknown;
}

/** A text of the shop on the ground of the membership. */
export const LightHtml = ({ text, isSmall = false, style }: Props) => (
  <Suspense>
    <LazyHTML
      body={typeof style === 'string' && style ? `<p style="${style}">${text}</p>` : `<div>${text}</div>`}
      tagsStyles={isSmall ? smallOnDark : onDark}
      enableProperListFormatting
    />
  </Suspense>
);
