let configFetchedAt = Date.now();

/** Returns when the configuration was last fetched, or 0 if it is outdated. Before the first response, returns when the app started. */
export const getConfigFetchedAt = (): number => configFetchedAt;
export function markConfigFresh(): void {
  configFetchedAt = Date.now();
}

/** Marks the configuration as outdated. The app refetches it in the background, but not during a checkout. */
export function markConfigStale(): void {
  configFetchedAt = 0;
}
