import { sessionRecording } from '@/platform/session-recording';

import { getAppVersion } from './app-version';
import { EnvConfig } from './env-config';
import type { Id } from './records/server-values';
import { to } from './result';

/** What a recorded session is to know. Much of it is said before there is one, and the next one knows nothing. */
const said = { isWanted: false, screen: '', user: '', tags: new Map<string, string>() };
let hasSession = false;

/** Runs a call into the recorder; neither its failure nor its absence is the shopper's. */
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

/** Each operation does nothing in a build without recording. */
export const ClarityTracking = {
  /** The server decides whether a session is recorded; until then it is not. */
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
  /** No answer at all when recording is switched off. */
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
