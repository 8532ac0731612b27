import * as Clarity from '@microsoft/react-native-clarity';

import type { SessionRecording } from './types';

export const sessionRecording: SessionRecording = {
  start(projectId, isVerbose, onSession) {
    Clarity.setOnSessionStartedCallback(onSession);
    Clarity.initialize(projectId, { logLevel: isVerbose ? Clarity.LogLevel.Verbose : Clarity.LogLevel.None });
    // It films from its start on, and only a session can tell whether it may.
    void Clarity.pause().catch(() => undefined);
  },
  pause: Clarity.pause,
  resume: Clarity.resume,
  setScreenName: Clarity.setCurrentScreenName,
  setUserId: Clarity.setCustomUserId,
  setTag: Clarity.setCustomTag,
};
