import { lazyComponent } from './lazy-component';
import { colors } from './tokens';

/** The HTML renderer, which comes with the first text that needs it. */
export const LazyHTML = lazyComponent(async () => (await import('./render-html')).RenderHTML);

/** For long texts of the shop: their links look like the words around them. */
export const quietLinks = { a: { color: colors.gray.extraDark, textDecorationLine: 'none' } } as const;
