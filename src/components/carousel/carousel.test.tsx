import { act, render } from '@testing-library/react';
import { Text } from 'react-native';

import { Carousel } from './carousel';

test('auto-scroll does not skip a slide while the list cannot scroll, for example because another screen covers it', () => {
  jest.useFakeTimers();
  const scroll = jest.fn();
  HTMLElement.prototype.scroll = scroll;
  render(
    <Carousel
      autoScroll
      loop
      data={['a', 'b', 'c']}
      slideWidth={100}
      keyExtractor={(name) => name}
      renderItem={({ item }) => <Text>{item}</Text>}
    />,
  );
  // The mocked scroll() has no effect. This simulates a carousel below another screen, because browsers don't scroll hidden lists.
  act(() => jest.advanceTimersByTime(9000));
  expect(scroll.mock.calls.map(([to]) => to.left)).toEqual([100, 100, 100]);
  jest.useRealTimers();
});

test('the carousel reserves the width of slides that are not rendered yet, so that a tap on a distant dot reaches its slide', () => {
  const names = Array.from({ length: 9 }, (_, place) => `slide ${place}`);
  const { container, getAllByText } = render(
    <Carousel data={names} slideWidth={100} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  const reservedWidths = [...container.querySelectorAll('div')].map(({ style }) => parseFloat(style.width)).filter(Boolean);
  expect(reservedWidths).toEqual([(names.length - getAllByText(/slide/).length) * 100]);
});
