import { createEventRecorder } from '@/platform/event-log';

import type { SessionRecording } from './types';

const record = createEventRecorder('recording');

export const sessionRecording: SessionRecording = {
  start(projectId, _isVerbose, onSession) {
    setTimeout(() => {
      record('start', projectId);
      onSession();
    });
  },
  pause: async () => record('pause'),
  resume: async () => record('resume'),
  setScreenName: async (name) => record('screen', name),
  setUserId: async (id) => record('user', id),
  setTag: async (key, value) => record('tag', { [key]: value }),
};
