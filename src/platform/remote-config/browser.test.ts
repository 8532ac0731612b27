import type { RemoteConfigSource } from './types';

/** Loads the modules again, as a new launch of the app does. */
function launch(): RemoteConfigSource {
  jest.resetModules();
  return jest.requireActual<{ remoteConfig: RemoteConfigSource }>('@/platform/remote-config').remoteConfig;
}

test('a new launch can activate the Remote Config values that the previous launch fetched', async () => {
  globalThis.fetch = jest.fn(async () => ({ ok: true, json: async () => ({ map: 1 }) })) as never;
  await launch().fetch('/remote-config');
  const next = launch();
  await next.activate();
  expect(next.getText('map')).toBe('1');
});
