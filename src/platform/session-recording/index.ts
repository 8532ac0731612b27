import * as Clarity from '@microsoft/react-native-clarity';

import type { SessionRecording } from './types';

export const sessionRecording: SessionRecording = {
  start(projectId, isVerbose, onSession) {
    Clarity.setOnSessionStartedCallback(onSession);
    Clarity.initialize(projectId, { logLevel: isVerbose ? Clarity.LogLevel.Verbose : Clarity.LogLevel.None });
    // Clarity starts recording at once. Pause it until `resume` is called.
    void Clarity.pause().catch(() => undefined);
  },
  pause: Clarity.pause,
  resume: Clarity.resume,
  setScreenName: Clarity.setCurrentScreenName,
  setUserId: Clarity.setCustomUserId,
  setTag: Clarity.setCustomTag,
};
