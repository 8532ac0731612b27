import { act, render } from '@testing-library/react';
import { Text } from 'react-native';

import { Carousel } from './carousel';

test('goes on by itself after a while in which the page was covered', () => {
  jest.useFakeTimers();
  const turn = jest.fn();
  HTMLElement.prototype.scroll = turn;
  render(
    <Carousel autoScroll loop data={['a', 'b', 'c']} slideWidth={100} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  // Nothing scrolls, and nothing tells of it.
  act(() => jest.advanceTimersByTime(9000));
  expect(turn.mock.calls.map(([to]) => to.left)).toEqual([100, 100, 100]);
  jest.useRealTimers();
});
