interface RunningUpdate {
  /** "v12" */
  label: string;
  /** The app version that the update was made for. */
  appVersion: string;
}

/** The over-the-air package that runs; null while the scripts are those of the installed app. */
export type GetRunningUpdate = () => Promise<RunningUpdate | null>;
