import { sessionRecording } from '@/platform/session-recording';

import { getAppVersion } from './app-version';
import { EnvConfig } from './env-config';
import type { Id } from './records/server-values';
import { to } from './result';

/**
 * The values for the session recorder. They are stored here, because they may be set before a session starts, and because each
 * new session needs all of them again.
 */
const recorded = { isRecording: false, screen: '', user: '', tags: new Map<string, string>() };
let hasSession = false;

/** Calls the session recorder if a session is running. Ignores its errors, so that recording never affects the customer. */
function callRecorder(call: () => unknown): void {
  if (hasSession) void to((async () => call())());
}

const sendState = () => callRecorder(() => (recorded.isRecording ? sessionRecording.resume() : sessionRecording.pause()));
function setRecording(isRecording: boolean): void {
  recorded.isRecording = isRecording;
  sendState();
}
const sendScreen = () => callRecorder(() => sessionRecording.setScreenName(recorded.screen));
const sendUser = () => callRecorder(() => recorded.user && sessionRecording.setUserId(recorded.user));
const sendTag = (value: string, key: string) => callRecorder(() => sessionRecording.setTag(key, value));

function onSessionStart(): void {
  hasSession = true;
  sendState();
  sendUser();
  sendScreen();
  recorded.tags.forEach(sendTag);
}

/** In a build without session recording, no session starts, so these functions record nothing. */
export const ClarityTracking = {
  /** Starts a session. Recording stays paused until the server allows it. */
  initialize({ screenName }: { screenName: string }): void {
    if (EnvConfig.DISABLE_CLARITY) return;
    ClarityTracking.setCurrentScreenName(screenName);
    if (getAppVersion()) ClarityTracking.setCustomTag('app_version', getAppVersion());
    void to((async () => sessionRecording.start(EnvConfig.CLARITY_PROJECT_ID, EnvConfig.IS_DEV_ENV, onSessionStart))());
  },
  setCurrentScreenName(name: string): void {
    recorded.screen = name;
    sendScreen();
  },
  pause: () => setRecording(false),
  resume: () => setRecording(true),
  /** Returns true while recording is paused, and undefined in a build without session recording. */
  isPaused: () => (EnvConfig.DISABLE_CLARITY ? undefined : !recorded.isRecording),
  setCustomUserId(id: Id): void {
    recorded.user = String(id);
    sendUser();
  },
  setCustomTag(key: string, value: string): void {
    recorded.tags.set(key, value);
    sendTag(value, key);
  },
};
