import { remoteConfig } from '@/platform/remote-config';

/** The text in force for a key. Screens ask while they draw, so a service that fails counts as one without a value. */
export function getRemoteConfigText(key: string): string {
  try {
    return remoteConfig.getText(key);
  } catch {
    return '';
  }
}
