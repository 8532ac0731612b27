import type { ComponentProps } from 'react';

import { Spinner } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

/** A text as the shop's editors wrote it. */
export const ShopHTML = (props: ComponentProps<typeof LazyHTML>) => <LazyHTML placeholder={<Spinner />} {...props} />;
