import type { Links } from './types';

/** Returns the URL that the page was loaded with. React Navigation may have changed `window.location` since then. */
const getFirstUrl = () => performance.getEntriesByType('navigation')[0]?.name ?? window.location.href;
const HOME = /^\/(mobile\/app\/?)?$/;

export const links: Links = {
  getLaunchLink: async () => getFirstUrl(),
  /**
   * Adds the link to the browser history and fires `popstate`, so that React Navigation opens the link.
   * Ignores other websites, the home page, and custom URL schemes such as `kelvaro://`.
   */
  async open(link) {
    const { origin, pathname } = new URL(link);
    if (origin !== window.location.origin || HOME.test(pathname)) return;
    window.history.pushState(null, '', link);
    window.dispatchEvent(new PopStateEvent('popstate'));
  },
  onLink: () => () => undefined,
  async openExternally(link) {
    const { protocol, href } = new URL(link);
    // Only web pages open in a new tab. Other schemes, such as `tel:`, open an app from the current tab.
    if (/^https?:$/.test(protocol)) window.open(href, '_blank', 'noopener');
    else window.location.assign(href);
  },
};
