import { act, render } from '@testing-library/react';
import { Text } from 'react-native';

import { Carousel } from './carousel';

test('goes on by itself after a while in which the page was covered', () => {
  jest.useFakeTimers();
  const turn = jest.fn();
  HTMLElement.prototype.scroll = turn;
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
  // Nothing scrolls, and nothing tells of it.
  act(() => jest.advanceTimersByTime(9000));
  expect(turn.mock.calls.map(([to]) => to.left)).toEqual([100, 100, 100]);
  jest.useRealTimers();
});

test('has room for the slides that are not drawn yet, so that the press on a far dot reaches its slide', () => {
  const names = Array.from({ length: 9 }, (_, place) => `slide ${place}`);
  const { container, getAllByText } = render(
    <Carousel data={names} slideWidth={100} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  const room = [...container.querySelectorAll('div')].map(({ style }) => parseFloat(style.width)).filter(Boolean);
  expect(room).toEqual([(names.length - getAllByText(/slide/).length) * 100]);
});
