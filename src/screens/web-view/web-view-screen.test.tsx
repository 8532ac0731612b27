import { act, fireEvent, screen } from '@testing-library/react';
import { Keyboard, type KeyboardEvent } from 'react-native';

import { openScreen } from '#test/open-screen';

import { WebViewScreen } from './web-view-screen';

/** Simulates that the page in the iframe navigates to a URL, because jsdom doesn't load pages. */
function simulateNavigation(address: string, body = ''): void {
  const frame = screen.getByTitle('Page');
  const contentDocument = new DOMParser().parseFromString(body, 'text/html');
  Object.defineProperties(frame, {
    contentWindow: { configurable: true, value: { location: { href: address } } },
    contentDocument: { configurable: true, value: contentDocument },
  });
  fireEvent.load(frame);
}
const back = () => act(async () => fireEvent.click(screen.getByTestId('goBack')));

test('going back leads through the pages that were opened in the web view, then leaves the screen', async () => {
  const pageBack = jest.spyOn(window.history, 'back').mockImplementation(() => undefined);
  const { route } = await openScreen(WebViewScreen, 'WebViewScreen', { params: { url: 'https://shop.test/a?b=1' } });
  expect(screen.getByTitle('Page').getAttribute('src')).toBe('https://shop.test/a?b=1');
  simulateNavigation('https://shop.test/a?b=1', '<a id="backBtn">Back</a>');
  expect((screen.getByTitle('Page') as HTMLIFrameElement).contentDocument?.getElementById('backBtn')?.style.display).toBe('none');
  // This page replaces the first one in the browser history, so going back can't return to the first one.
  simulateNavigation('https://shop.test/one');
  window.history.pushState(null, '');
  simulateNavigation('https://shop.test/two');

  await back();
  expect(pageBack).toHaveBeenCalledTimes(1);
  expect(route()?.name).toBe('WebViewScreen');
  simulateNavigation('https://shop.test/one');

  await back();
  expect(pageBack).toHaveBeenCalledTimes(1);
  expect(route()?.name).toBe('HomeTab');
});

test('the keyboard does not cover the fields of the web page', async () => {
  const listen = jest.spyOn(Keyboard, 'addListener');
  await openScreen(WebViewScreen, 'WebViewScreen', { params: { url: 'https://shop.test/a' } });
  const [, showKeyboard] = listen.mock.calls.find(([event]) => event === 'keyboardDidShow') ?? [];
  act(() => showKeyboard?.({ endCoordinates: { height: 300 } } as KeyboardEvent));
  expect(screen.getByTitle('Page').parentElement?.parentElement).toHaveProperty('style.paddingBottom', '316px');
});
