let configFetchedAt = Date.now();

/** Returns the time of the last fetch of the configuration, or of the launch if there was none. Returns 0 after `markConfigStale()`. */
export const getConfigFetchedAt = (): number => configFetchedAt;
export function markConfigFresh(): void {
  configFetchedAt = Date.now();
}

/** Marks the configuration as outdated. The app refetches it in the background, but not during a checkout. */
export function markConfigStale(): void {
  configFetchedAt = 0;
}
