/** A newer JavaScript bundle for the installed app. */
export interface AvailableUpdate {
  isMandatory: boolean;
  /** The update's description in its manifest: a text, or JSON with settings such as `runAsExperiment`. */
  description: string;
}

export interface OverTheAirUpdates {
  check(): Promise<AvailableUpdate | null>;
  /** Downloads the update, which is only accepted if its signature matches the certificate built into the app. */
  download(onProgress?: (fraction: number) => void): Promise<void>;
  /**
   * Resolves to true if the server has a newer web build than the running one. Scripts that the page hasn't loaded yet may
   * then be gone. Always false in native apps.
   */
  isOutdated(): Promise<boolean>;
  /** Restarts the app with the downloaded update. On the web, reloads the page. */
  restart(): Promise<void>;
}
