import type { OverTheAirUpdates } from './types';

const FIRST_SCRIPTS = '/index-';

/** A browser loads the newest scripts with the page, so there is nothing to download. An open page can become outdated. */
export const overTheAirUpdates: OverTheAirUpdates = {
  check: async () => null,
  download: async () => undefined,
  async isOutdated() {
    const page = await (await fetch('/')).text();
    const own = Array.from(document.querySelectorAll(`script[src*="${FIRST_SCRIPTS}"]`), (script) => script.getAttribute('src') ?? '');
    // A page without these scripts isn't the app: the server may be down for maintenance.
    return page.includes(FIRST_SCRIPTS) && !own.every((name) => page.includes(name));
  },
  restart: async () => window.location.reload(),
};
