import { act, fireEvent, render, screen } from '@testing-library/react';

import { store } from '@/core/atoms';
import { loaderReadAtom } from '@/design-system/loader';
import { PhoneWindow } from '#test/phone-window';

import { SpecialInfoVideoPopup } from './special-info-video-popup';

const play = jest.fn(async () => undefined);
const closePopUp = jest.fn();
beforeEach(() => {
  jest.useFakeTimers();
  HTMLMediaElement.prototype.play = play;
  render(<SpecialInfoVideoPopup isPopUpOpen repeat videoUrl="a.mp4" closePopUp={closePopUp} />, { wrapper: PhoneWindow });
});
afterEach(() => jest.useRealTimers());

const getVideo = () => document.querySelector('video') as HTMLVideoElement;

test('a video with `repeat` starts again when it ends', () => {
  fireEvent.loadedMetadata(getVideo());
  play.mockClear();
  fireEvent.ended(getVideo());
  expect(play).toHaveBeenCalledTimes(1);
});

test.each([
  ['the video fails to load', () => fireEvent.error(getVideo()), 0],
  ['the video is still loading after ten seconds', () => act(() => jest.advanceTimersByTime(10_000)), 1],
])('the customer can close the video popup if %s', (_, trigger, count) => {
  expect([store.get(loaderReadAtom), screen.queryByTestId('closeVideo')]).toEqual([true, null]);
  trigger();
  expect(store.get(loaderReadAtom)).toBe(false);
  expect(document.querySelectorAll('video')).toHaveLength(count);
  fireEvent.click(screen.getByTestId('closeVideo'));
  expect(closePopUp).toHaveBeenCalled();
});
