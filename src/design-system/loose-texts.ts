import type { ReactNode } from 'react';

export const holdLooseTexts = (children: ReactNode): ReactNode => children;
