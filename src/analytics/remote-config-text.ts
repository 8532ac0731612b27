import { remoteConfig } from '@/platform/remote-config';

/**
 * Returns the Remote Config value for a key. If the SDK throws, returns an empty string, because screens call this while
 * they render.
 */
export function getRemoteConfigText(key: string): string {
  try {
    return remoteConfig.getText(key);
  } catch {
    return '';
  }
}
