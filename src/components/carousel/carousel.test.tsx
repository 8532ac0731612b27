/*
 * Tests two behaviours of Carousel inside a real navigation screen, rendered to the DOM. The first
 * drives the auto-scroll timer with a fake clock, and the second reads the widths that the list
 * writes to its elements. Both use slides of width 100, so that offsets are easy to read.
 */
import { act } from '@testing-library/react';
import { Text } from 'react-native';

import { openScreen } from '#test/open-screen';

import { Carousel } from './carousel';

const slides = {
  slideWidth: 100,
  keyExtractor: (name: string) => name,
  renderItem: ({ item }: { item: string }) => <Text>{item}</Text>,
};

test('auto-scroll pauses while another screen covers the carousel, and then continues with the next slide', async () => {
  jest.useFakeTimers();
  const scroll = jest.fn();
  HTMLElement.prototype.scroll = scroll;
  const Screen = () => <Carousel autoScroll loop data={['a', 'b', 'c']} {...slides} />;
  const { navigation } = await openScreen(Screen, 'Landing', { otherRoutes: ['Terms'] });
  await act(async () => navigation.navigate('Terms'));
  act(() => jest.advanceTimersByTime(9000));
  // The interval keeps ticking during these 9 seconds, but each tick checks the focus of the
  // screen first.
  expect(scroll).not.toHaveBeenCalled();
  await act(async () => navigation.goBack());
  act(() => jest.advanceTimersByTime(3000));
  // One tick from slide 0 goes to slide 1, so the offset is 1 * 100.
  expect(scroll.mock.calls.map(([to]) => to.left)).toEqual([100]);
  jest.useRealTimers();
});

test('the carousel reserves the width of slides that are not rendered yet, so that a tap on a distant dot reaches its slide', async () => {
  const names = Array.from({ length: 9 }, (_, place) => `slide ${place}`);
  const { container, getAllByText } = await openScreen(() => <Carousel data={names} {...slides} />, 'Landing');
  // An element without an inline width gives NaN, which the filter drops.
  const reservedWidths = [...container.querySelectorAll('div')].map(({ style }) => parseFloat(style.width)).filter(Boolean);
  // If 3 of the 9 slides are rendered, a single spacer of 600 is expected.
  expect(reservedWidths).toEqual([(names.length - getAllByText(/slide/).length) * 100]);
});
