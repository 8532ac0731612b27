import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { OrderArrived } from './arrival';

test('the video of an arrived order pauses while another screen covers it', async () => {
  let isPlaying = false;
  jest.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async () => void (isPlaying = true));
  jest.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => void (isPlaying = false));
  const { navigation } = await openScreen(() => <OrderArrived isArrivedEarly={false} />, 'Track', { otherRoutes: ['Order'] });
  expect(isPlaying).toBe(true);
  await act(async () => navigation.navigate('Order', { orderId: '12' }));
  expect(isPlaying).toBe(false);
  await act(async () => navigation.goBack());
  expect(isPlaying).toBe(true);
});
