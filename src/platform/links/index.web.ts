import type { Links } from './types';

/** As the browser remembers it: the navigation has long written its own addresses. */
const getFirstAddress = () => performance.getEntriesByType('navigation')[0]?.name ?? window.location.href;
const HOME = /^\/(mobile\/app\/?)?$/;

export const links: Links = {
  getLaunchLink: async () => getFirstAddress(),
  /** The page's own address is where the navigation looks for links. */
  async open(link) {
    const { origin, pathname } = new URL(link);
    if (origin !== window.location.origin || HOME.test(pathname)) return;
    window.history.pushState(null, '', link);
    window.dispatchEvent(new PopStateEvent('popstate'));
  },
  onLink: () => () => undefined,
  async openOutside(link) {
    const { protocol, href } = new URL(link);
    // Only pages open in a tab; the system takes calls and messages from the address.
    if (/^https?:$/.test(protocol)) window.open(href, '_blank', 'noopener');
    else window.location.assign(href);
  },
};
