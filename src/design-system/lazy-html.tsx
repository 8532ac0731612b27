import { lazyComponent } from './lazy-component';
import { colors } from './tokens';

/** The HTML renderer. Its code loads with the first text that needs it. */
export const LazyHTML = lazyComponent(async () => (await import('./render-html')).RenderHTML);

/** For long texts from the server: makes links look like the text around them. */
export const plainLinkStyles = { a: { color: colors.gray.extraDark, textDecorationLine: 'none' } } as const;
