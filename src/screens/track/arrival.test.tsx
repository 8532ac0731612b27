import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { OrderArrived } from './arrival';

test('the video of an arrived order pauses while another screen covers it, even if it is still loading', async () => {
  let isPlaying = false;
  let interrupt = (_error: Error) => undefined as void;
  jest.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(() => {
    isPlaying = true;
    return new Promise((_, reject) => (interrupt = reject));
  });
  jest.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => {
    isPlaying = false;
    interrupt(new DOMException('Paused', 'AbortError'));
  });
  const { navigation } = await openScreen(() => <OrderArrived isArrivedEarly={false} />, 'Track', { otherRoutes: ['Order'] });
  expect(isPlaying).toBe(true);
  await act(async () => navigation.navigate('Order', { orderId: '12' }));
  expect(isPlaying).toBe(false);
  await act(async () => navigation.goBack());
  expect(isPlaying).toBe(true);
});
