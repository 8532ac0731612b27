import { EnvConfig } from '@/core/env-config';
import { to, withinTime } from '@/core/result';
import { remoteConfig } from '@/platform/remote-config';

/** The service itself waits a minute; what comes later counts from the next launch. */
const LONGEST_WAIT_MS = 5000;

async function fetchAndActivate(): Promise<void> {
  // What came too late for the last launch counts now; what comes too late for this one must not change it midway.
  await to(remoteConfig.activate());
  await withinTime(LONGEST_WAIT_MS, remoteConfig.fetch(`${EnvConfig.WEBSITE_URL}remote-config`));
  await remoteConfig.activate();
}

/** Settles once the remote switches are known, or cannot be had in time. */
export const loadRemoteSwitches = () => to(fetchAndActivate());
