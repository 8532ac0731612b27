let configFetchedAt = Date.now();

/** Returns when the configuration was last fetched. Before the first response, returns when the app started; if outdated, returns 0. */
export const getConfigFetchedAt = (): number => configFetchedAt;
export function markConfigFresh(): void {
  configFetchedAt = Date.now();
}

/** Marks the configuration as outdated. The home tabs refetch it as soon as this doesn't interrupt the customer. */
export function markConfigStale(): void {
  configFetchedAt = 0;
}
