import type { ComponentProps } from 'react';

import { Spinner } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

/** HTML from the server, with a spinner until the HTML renderer has loaded. */
export const ServerHTML = (props: ComponentProps<typeof LazyHTML>) => <LazyHTML placeholder={<Spinner />} {...props} />;
