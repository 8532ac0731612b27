import { recordEvent } from '@/platform/event-log';

import type { SessionRecording } from './types';

let isWanted = false;
const record = (name: string, payload?: unknown) => recordEvent('recording', name, payload);

export const sessionRecording: SessionRecording = {
  start: (projectId) => record('start', projectId),
  pause() {
    isWanted = false;
    record('pause');
  },
  resume() {
    isWanted = true;
    record('resume');
  },
  isPaused: async () => !isWanted,
  setScreenName: (name) => record('screen', name),
  setUserId: (id) => record('user', id),
  setTag: (key, value) => record('tag', { [key]: value }),
};
