/*
 * Checks how a restored list behaves while its rows are still coming back. The mock list caps its
 * position at `maxPosition`, because jsdom has no layout that would limit it. Raising the cap
 * imitates growing rows, and one input event then has to end the restoration.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { ScrollView, View } from 'react-native';

import { useScrollRestoration } from './use-scroll-restoration';

function Page({ isFocused }: { isFocused: boolean }) {
  return (
    <View ref={useScrollRestoration(isFocused)}>
      <ScrollView testID="list" />
    </View>
  );
}

/**
 * 50 ms covers a few frames, far fewer than the 60 after which the restoration gives up.
 */
const nextFrames = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 50))));

/** Mocks a list that scrolls only as far as its rows allow. */
function list() {
  const element = screen.getByTestId('list');
  let position = 0;
  const state = { maxPosition: 900, element };
  Object.defineProperty(element, 'scrollTop', {
    get: () => Math.min(position, state.maxPosition),
    set: (next: number) => {
      position = Math.min(next, state.maxPosition);
    },
  });
  return state;
}

test.each(['pointerDown', 'wheel', 'keyDown'] as const)('a %s event stops the restoration of the scroll position', async (action) => {
  const { rerender } = render(<Page isFocused />);
  const mockList = list();
  mockList.element.scrollTop = 800;
  fireEvent.scroll(mockList.element);

  const leaveAndReturn = () => {
    rerender(<Page isFocused={false} />);
    mockList.element.scrollTop = 0;
    rerender(<Page isFocused />);
  };
  mockList.maxPosition = 0;
  leaveAndReturn();
  mockList.maxPosition = 300;
  await nextFrames();
  expect(mockList.element.scrollTop).toBe(300);
  fireEvent[action](mockList.element);
  mockList.element.scrollTop = 100;
  fireEvent.scroll(mockList.element);
  await nextFrames();
  expect(mockList.element.scrollTop).toBe(100);

  // There is room for 800 again, but the input event replaced that saved position with 300, and
  // the scroll event then with 100.
  mockList.maxPosition = 900;
  leaveAndReturn();
  await nextFrames();
  expect(mockList.element.scrollTop).toBe(100);
});
