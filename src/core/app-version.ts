import { device } from '@/platform/device';
import { getRunningUpdate } from '@/platform/running-update';

import { to } from './result';

export const getAppVersion = (): string => device.appVersion;

export const formatCodePushVersion = (label: string): string => label.replaceAll('v', '');

/** Returns the version of the running over-the-air update, or "0" if there is none. */
export async function getCodePushVersion(): Promise<string> {
  const [, update] = await to(getRunningUpdate());
  return update ? formatCodePushVersion(update.label) : '0';
}
