import type { Links } from './types';

// Read before the navigation writes its own addresses.
const launchLink = window.location.href;
const HOME = /^\/(mobile\/app\/?)?$/;

export const links: Links = {
  getLaunchLink: async () => launchLink,
  /** The page's own address is where the navigation looks for links. */
  async open(link) {
    const { origin, pathname } = new URL(link);
    if (origin !== window.location.origin || HOME.test(pathname)) return;
    window.history.pushState(null, '', link);
    window.dispatchEvent(new PopStateEvent('popstate'));
  },
};
