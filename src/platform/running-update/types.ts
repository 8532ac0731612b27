interface RunningUpdate {
  /** For example "v12". */
  label: string;
  /** The app version that the update was made for. */
  appVersion: string;
}

/** Returns the over-the-air update that is running, or null if the app runs the bundle it was installed with. */
export type GetRunningUpdate = () => Promise<RunningUpdate | null>;
