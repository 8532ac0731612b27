import { sessionRecording } from '@/platform/session-recording';

import { getAppVersion } from './app-version';
import { EnvConfig } from './env-config';
import type { Id } from './records/server-values';
import { to } from './result';

/** Everything that a recorded session should contain. Most of it is set before a session starts, and each new session starts empty. */
const said = { isWanted: false, screen: '', user: '', tags: new Map<string, string>() };
let hasSession = false;

/** Calls the session recorder if a session is running. Ignores its errors, so that recording never affects the customer. */
function tell(call: () => unknown): void {
  if (hasSession) void to((async () => call())());
}

const tellWhetherWanted = () => tell(() => (said.isWanted ? sessionRecording.resume() : sessionRecording.pause()));
function setWanted(isWanted: boolean): void {
  said.isWanted = isWanted;
  tellWhetherWanted();
}
const tellScreen = () => tell(() => sessionRecording.setScreenName(said.screen));
const tellUser = () => tell(() => said.user && sessionRecording.setUserId(said.user));
const tellTag = (value: string, key: string) => tell(() => sessionRecording.setTag(key, value));

function onSession(): void {
  hasSession = true;
  tellWhetherWanted();
  tellUser();
  tellScreen();
  said.tags.forEach(tellTag);
}

/** All functions do nothing in a build without session recording. */
export const ClarityTracking = {
  /** Starts paused, until the server decides whether the session is recorded. */
  initialize({ screenName }: { screenName: string }): void {
    if (EnvConfig.DISABLE_CLARITY) return;
    ClarityTracking.setCurrentScreenName(screenName);
    if (getAppVersion()) ClarityTracking.setCustomTag('app_version', getAppVersion());
    void to((async () => sessionRecording.start(EnvConfig.CLARITY_PROJECT_ID, EnvConfig.IS_DEV_ENV, onSession))());
  },
  setCurrentScreenName(name: string): void {
    said.screen = name;
    tellScreen();
  },
  pause: () => setWanted(false),
  resume: () => setWanted(true),
  /** Undefined if session recording is turned off. */
  isPaused: () => (EnvConfig.DISABLE_CLARITY ? undefined : !said.isWanted),
  setCustomUserId(id: Id): void {
    said.user = String(id);
    tellUser();
  },
  setCustomTag(key: string, value: string): void {
    said.tags.set(key, value);
    tellTag(value, key);
  },
};
