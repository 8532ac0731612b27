import type { RemoteConfigSource } from './types';

/** A launch begins with modules of its own. */
function launch(): RemoteConfigSource {
  jest.resetModules();
  return jest.requireActual<{ remoteConfig: RemoteConfigSource }>('@/platform/remote-config').remoteConfig;
}

it('goes by the switches of the last launch until others are fetched', async () => {
  globalThis.fetch = jest.fn(async () => ({ ok: true, json: async () => ({ map: 1 }) })) as never;
  await launch().fetch('/remote-config');
  const next = launch();
  await next.activate();
  expect(next.getText('map')).toBe('1');
});
