import { lazy } from 'react';

/** The HTML renderer, which comes with the first text that needs it. It must stand inside a `Suspense`. */
export const LazyHTML = lazy(async () => ({ default: (await import('./render-html')).RenderHTML }));
