import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { MapNotificationsCarousel } from './notifications-carousel';

test('the messages about a delivery stop scrolling automatically while another screen covers them', async () => {
  jest.useFakeTimers();
  const notifications = [{ message: 'Packed' }, { message: 'On the way' }, { message: 'Nearby' }];
  const Screen = () => <MapNotificationsCarousel notifications={notifications} autoScrollTime={1000} />;
  const { navigation } = await openScreen(Screen, 'Track', { otherRoutes: ['Terms'] });
  const wait = () => act(() => jest.advanceTimersByTime(1000));
  const isSelected = (name: string) => screen.getByLabelText(name).getAttribute('aria-selected');
  await act(async () => navigation.navigate('Terms'));
  wait();
  expect(isSelected('1 / 3')).toBe('true');
  await act(async () => navigation.goBack());
  wait();
  expect(isSelected('2 / 3')).toBe('true');
  jest.useRealTimers();
});
