import { sessionRecording } from '@/platform/session-recording';

import { getAppVersion } from './app-version';
import { EnvConfig } from './env-config';
import type { Id } from './records/server-values';

/** Runs a call into the recorder; neither its failure nor its absence is the shopper's. */
function attempt<Result>(call: () => Result): Result | undefined {
  if (EnvConfig.DISABLE_CLARITY) return undefined;
  try {
    return call();
  } catch {
    return undefined;
  }
}

export const ClarityTracking = {
  /** The recorder starts paused; the server decides whether it runs. */
  initialize({ screenName }: { screenName: string }): void {
    attempt(() => sessionRecording.pause());
    attempt(() => sessionRecording.start(EnvConfig.CLARITY_PROJECT_ID, EnvConfig.IS_DEV_ENV));
    ClarityTracking.setCurrentScreenName(screenName);
    if (getAppVersion()) ClarityTracking.setCustomTag('app_version', getAppVersion());
  },
  setCurrentScreenName: (name: string) => attempt(() => sessionRecording.setScreenName(name)),
  pause: () => attempt(() => sessionRecording.pause()),
  resume: () => attempt(() => sessionRecording.resume()),
  setCustomUserId: (id: Id) => attempt(() => sessionRecording.setUserId(String(id))),
  setCustomTag: (key: string, value: string) => attempt(() => sessionRecording.setTag(key, value)),
  /** No answer at all when recording is switched off. */
  isPaused: () => attempt(() => sessionRecording.isPaused()),
};
