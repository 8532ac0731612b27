let configuredAt = Date.now();

/** When the app was last configured; before the first answer, when it was launched. */
export const getConfiguredAt = (): number => configuredAt;
export function noteConfigured(): void {
  configuredAt = Date.now();
}

/** What the home tabs show may no longer hold: they are configured anew as soon as that disturbs nobody. */
export function outdate(): void {
  configuredAt = 0;
}
