import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';

import { getBannerRefresh, refreshBanners } from './banner-refresh';

const at = (hour: number) => new Date(2026, 0, 1, hour);
const daily = { type: 'banner', active: 1, interval: '60', start_time: '9,0', end_time: '18:00' };

it.each([
  ['the main banner list is refetched every five minutes by default', 'banner_list', undefined, 10, 300_000],
  ['other banner lists are not refetched by default', 'story', undefined, 10, undefined],
  ['a banner list is refetched within its refresh hours', 'banner_list', [daily], 10, 60_000],
  ['a banner list is not refetched at the exact start of its refresh hours', 'banner_list', [daily], 9, undefined],
  ['a banner list is not refetched after its refresh hours', 'banner_list', [daily], 20, undefined],
  ['a banner list is refetched until midnight if its end time is 24:00', 'banner_list', [{ ...daily, end_time: '24:00' }], 20, 60_000],
  ['a banner list with an invalid interval is not refetched', 'banner_list', [{ ...daily, interval: 'soon' }], 10, undefined],
])('%s', (_, key, config, hour, delay) => {
  expect(getBannerRefresh(key as string, config as never, at(hour as number))?.delay).toBe(delay);
});

it('a banner response is ignored if a newer request got its response first, or if the city has changed', async () => {
  store.set(appDataWriteAtom, { data: { city: 'Navi Mumbai', banner_list: [{ img: 'old' }] } as never, merge: false });
  const respondTo: ((images: string[]) => void)[] = [];
  const server = mockServer({
    '/type/banner': () => new Promise((resolve) => respondTo.push((images) => resolve({ banner_list: images.map((img) => ({ img })) }))),
  });
  const shown = () => store.get(appDataReadAtom)?.banner_list?.map(({ img }) => img);
  const settle = () => new Promise((resolve) => setTimeout(resolve));

  const calls = [refreshBanners('banner'), refreshBanners('banner'), refreshBanners('banner')];
  await settle();
  respondTo[0]?.(['slow']);
  await calls[0];
  expect(shown()).toEqual(['slow']);
  respondTo[2]?.(['newest']);
  respondTo[1]?.(['late']);
  await Promise.all(calls);
  expect(shown()).toEqual(['newest']);
  expect(server.requestsTo('/type/banner')[0]?.path).toContain('/city/Navi%20Mumbai/');

  const call = refreshBanners('banner');
  await settle();
  store.set(appDataWriteAtom, { data: { city: 'Pune' } as never, merge: true });
  respondTo[3]?.(['Mumbai']);
  await call;
  expect(shown()).toEqual(['newest']);
});
