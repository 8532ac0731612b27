/*
 * Runs the rotation on fake timers and compares the visible term before, while and after another
 * screen has the focus.
 */
import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { AnimatedSearchInput } from './animated-search-input';

test('the search box shows another popular term every 5 seconds, but not while another screen covers it', async () => {
  jest.useFakeTimers();
  const { navigation } = await openScreen(() => <AnimatedSearchInput onPress={() => {}} />, 'Landing', {
    otherRoutes: ['Terms'],
    responses: { '/search/popular': { queries: ['Prawns', 'Chicken'], categories: [], display: [] } },
  });
  const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
  await wait(0);
  screen.getByText('"Prawns"');
  await act(async () => navigation.navigate('Terms'));
  // 5500 ms covers the 5000 ms interval plus the 200 ms slide, so a timer that still ran would
  // have replaced "Prawns".
  await wait(5500);
  screen.getByText('"Prawns"');
  await act(async () => navigation.goBack());
  await wait(5500);
  screen.getByText('"Chicken"');
  jest.useRealTimers();
});
