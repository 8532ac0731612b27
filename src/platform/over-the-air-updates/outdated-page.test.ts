import { overTheAirUpdates } from './index.web';

const app = (hash: string) => `<script src="/_expo/static/js/web/index-0-${hash}.js" defer></script>`;

test.each([
  ['outdated if the server has a newer build', app('new'), true],
  ['up to date if the server has the same build', app('old'), false],
  ['up to date if a proxy responds with an error page', '<h1>502 Bad Gateway</h1><script src="/index-1.js"></script>', false],
])('an open web page is %s', async (_, html, expected) => {
  document.head.innerHTML = app('old');
  globalThis.fetch = async () => ({ text: async () => html }) as Response;
  expect(await overTheAirUpdates.isOutdated()).toBe(expected);
});
