/** A newer JavaScript bundle for the installed app. */
export interface AvailableUpdate {
  isMandatory: boolean;
  /** Release notes from the update's manifest. */
  description: string;
}

export interface OverTheAirUpdates {
  check(): Promise<AvailableUpdate | null>;
  /** Downloads the update, which is only accepted if its signature matches the certificate built into the app. */
  download(onProgress?: (fraction: number) => void): Promise<void>;
  /** Whether the server has a newer build than the one that is running, so that scripts not loaded yet may be gone. */
  isOutdated(): Promise<boolean>;
  /** Restarts the app with the downloaded update. */
  restart(): Promise<void>;
}
