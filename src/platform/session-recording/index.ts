import * as Clarity from '@microsoft/react-native-clarity';

import type { SessionRecording } from './types';

let isWanted = false;

function apply(): void {
  void (isWanted ? Clarity.resume() : Clarity.pause()).catch(() => undefined);
}

export const sessionRecording: SessionRecording = {
  start(projectId, isVerbose) {
    // The recorder starts by and by, and records from then on: what was asked before is lost on it.
    Clarity.setOnSessionStartedCallback(apply);
    Clarity.initialize(projectId, { logLevel: isVerbose ? Clarity.LogLevel.Verbose : Clarity.LogLevel.None });
    apply();
  },
  pause() {
    isWanted = false;
    apply();
  },
  resume() {
    isWanted = true;
    apply();
  },
  isPaused: async () => !isWanted,
  setScreenName: (name) => void Clarity.setCurrentScreenName(name),
  setUserId: (id) => void Clarity.setCustomUserId(id),
  setTag: (key, value) => void Clarity.setCustomTag(key, value),
};
