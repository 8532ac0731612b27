import type { OverTheAirUpdates } from './types';

/** Start of the URLs of the app's main scripts. The build adds a hash of the contents. */
const FIRST_SCRIPTS = '/_expo/static/js/web/index-';

/** A browser loads the newest scripts with the page, so there is nothing to download. An open page can become outdated. */
export const overTheAirUpdates: OverTheAirUpdates = {
  check: async () => null,
  download: async () => undefined,
  async isOutdated() {
    // Without `no-cache`, the browser could return the old page from its cache.
    const html = await (await fetch('/', { cache: 'no-cache' })).text();
    const own = Array.from(document.querySelectorAll(`script[src^="${FIRST_SCRIPTS}"]`), (script) => script.getAttribute('src') ?? '');
    // HTML without these scripts isn't the app, but for example the error page of a proxy.
    return html.includes(FIRST_SCRIPTS) && !own.every((name) => html.includes(name));
  },
  async restart() {
    const reload = () => window.location.reload();
    reload();
    // The browser cancels the reload if the customer or the app goes back meanwhile. So reload again after each change of the history
    // entry. Older browsers only have `popstate`, which the listener of the back button can stop.
    window.navigation?.addEventListener('currententrychange', reload);
    window.addEventListener('popstate', reload);
  },
};
