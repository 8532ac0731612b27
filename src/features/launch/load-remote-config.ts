import { EnvConfig } from '@/core/env-config';
import { to, withTimeout } from '@/core/result';
import { remoteConfig } from '@/platform/remote-config';

/** Remote Config itself would wait a minute. Values that arrive after this timeout apply from the next launch. */
const TIMEOUT_MS = 5000;

async function fetchAndActivate(): Promise<void> {
  // Activate the values that arrived too late for the last launch. Values that arrive after the timeout below stay
  // inactive, so that the app doesn't change while it is in use.
  await to(remoteConfig.activate());
  await withTimeout(TIMEOUT_MS, remoteConfig.fetch(`${EnvConfig.WEBSITE_URL}remote-config`));
  await remoteConfig.activate();
}

/** Loads the Remote Config values. Also resolves if this fails or takes too long. */
export const loadRemoteConfig = () => to(fetchAndActivate());
