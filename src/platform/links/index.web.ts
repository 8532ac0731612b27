import type { Links } from './types';

/** Returns the URL that the page was loaded with. React Navigation soon replaces `window.location`. */
const getFirstAddress = () => performance.getEntriesByType('navigation')[0]?.name ?? window.location.href;
const HOME = /^\/(mobile\/app\/?)?$/;

export const links: Links = {
  getLaunchLink: async () => getFirstAddress(),
  /** Adds the link to the browser history and fires `popstate`, upon which React Navigation opens it. */
  async open(link) {
    const { origin, pathname } = new URL(link);
    if (origin !== window.location.origin || HOME.test(pathname)) return;
    window.history.pushState(null, '', link);
    window.dispatchEvent(new PopStateEvent('popstate'));
  },
  onLink: () => () => undefined,
  async openExternally(link) {
    const { protocol, href } = new URL(link);
    // Only web pages open in a new tab. The system handles other schemes, such as `tel:`, from the current one.
    if (/^https?:$/.test(protocol)) window.open(href, '_blank', 'noopener');
    else window.location.assign(href);
  },
};
