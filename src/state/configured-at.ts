let configuredAt = Date.now();

/** Returns when the configuration was last fetched, or when the app started if there was no response yet. */
export const getConfiguredAt = (): number => configuredAt;
export function noteConfigured(): void {
  configuredAt = Date.now();
}

/** Marks the configuration as outdated. The home tabs refetch it as soon as this doesn't interrupt the customer. */
export function outdate(): void {
  configuredAt = 0;
}
