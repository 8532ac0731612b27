import { act, renderHook } from '@testing-library/react';

import { mockServer } from '#test/mock-server';
import { getCurrentLocation } from '@/features/location/position';

import { useMarketLocation } from './use-market-location';

jest.mock('@/features/location/position', () => ({ getCurrentLocation: jest.fn() }));

it('after the server has accepted the device location, switching to another category and back to Corlane Market does not send it again', async () => {
  jest.mocked(getCurrentLocation).mockResolvedValue({ coords: { latitude: 12.97, longitude: 77.64 } } as never);
  const { requestsTo, respondWith } = mockServer({ '/setClmLocation': { status: 'error', message: 'Busy' } });
  const { result, rerender } = renderHook(useMarketLocation, { initialProps: true });
  await act(async () => undefined);
  expect(result.current.needsLocation).toBe(true);

  respondWith({ '/setClmLocation': {} });
  await act(() => result.current.locate());
  expect(result.current.needsLocation).toBe(false);
  for (const isMarket of [false, true]) await act(async () => rerender(isMarket));
  expect(requestsTo('/setClmLocation').map(({ form }) => form)).toEqual(Array(2).fill({ geo_lat: '12.97', geo_lng: '77.64' }));
});
