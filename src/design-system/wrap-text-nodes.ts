/*
 * Returns the children as they are; the web variant wraps texts.
 */
import type { ReactNode } from 'react';

export const wrapTextNodes = (children: ReactNode): ReactNode => children;
