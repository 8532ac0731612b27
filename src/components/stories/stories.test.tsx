/*
 * Checks when stories advance, using fake timers for images and hand-fired media events for a
 * video.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { STORY_MS, Stories } from './stories';

const onClose = jest.fn();
const Page = () => <Stories stories={[{ img: '/grill.png' }, { img: '/fish.png' }]} onClose={onClose} />;
const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
/**
 * Each image story renders a blurred copy first and the sharp image after it. Only the last one
 * has the load handlers, so the load event must go there.
 */
const shown = () => [...screen.getByTestId('story').querySelectorAll('img')].at(-1) as HTMLImageElement;

test('the timer of a story starts when its image has loaded, but the last story ends even if its image never loads', async () => {
  jest.useFakeTimers();
  await openScreen(Page, 'Search');
  // 18 seconds without a load event must not advance the first story.
  await wait(STORY_MS * 3);
  expect(shown().src).toContain('grill');
  fireEvent.load(shown());
  await wait(STORY_MS - 100);
  expect(shown().src).toContain('grill');
  // 5900 + 200 = 6100 ms after the load, just past the limit of 6000 ms.
  await wait(200);
  expect(shown().src).toContain('fish');
  await wait(STORY_MS);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a video shows a spinner until it plays, even if its duration is already known', async () => {
  jest.useRealTimers();
  jest.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  const VideoStory = () => <Stories stories={[{ img: '/grill.mp4' }]} onClose={onClose} />;
  const { container } = await openScreen(VideoStory, 'Search');
  const video = container.querySelector('video') as HTMLVideoElement;
  const isWaiting = () => screen.queryByRole('progressbar') !== null;
  fireEvent.waiting(video);
  // The metadata sets the duration but doesn't end the loading state. Only `playing` does.
  fireEvent.loadedMetadata(video);
  expect(isWaiting()).toBe(true);
  fireEvent.playing(video);
  expect(isWaiting()).toBe(false);
});
