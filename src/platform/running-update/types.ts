interface RunningUpdate {
  /** For example "v12". */
  label: string;
  /** The app version that the update was made for. */
  appVersion: string;
}

/**
 * Resolves to the over-the-air update that is running, or to null if the app runs the bundle it was installed with or if the
 * update has no label.
 */
export type GetRunningUpdate = () => Promise<RunningUpdate | null>;
