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

const nextFrames = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 50))));

/** Mocks a list that scrolls only as far as its rows allow. */
function list() {
  const element = screen.getByTestId('list');
  let place = 0;
  const state = { furthest: 900, element };
  Object.defineProperty(element, 'scrollTop', {
    get: () => Math.min(place, state.furthest),
    set: (next: number) => {
      place = Math.min(next, state.furthest);
    },
  });
  return state;
}

test.each(['pointerDown', 'wheel', 'keyDown'] as const)('a screen restores its scroll position until a %s event', async (action) => {
  const { rerender } = render(<Page isFocused />);
  const shown = list();
  shown.element.scrollTop = 800;
  fireEvent.scroll(shown.element);

  const comeBack = () => {
    rerender(<Page isFocused={false} />);
    shown.element.scrollTop = 0;
    rerender(<Page isFocused />);
  };
  shown.furthest = 0;
  comeBack();
  shown.furthest = 300;
  await nextFrames();
  expect(shown.element.scrollTop).toBe(300);
  fireEvent[action](shown.element);
  shown.element.scrollTop = 100;
  fireEvent.scroll(shown.element);
  await nextFrames();
  expect(shown.element.scrollTop).toBe(100);

  shown.furthest = 900;
  comeBack();
  await nextFrames();
  expect(shown.element.scrollTop).toBe(100);
});
