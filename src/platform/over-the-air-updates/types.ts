/** A newer package of the app's scripts. */
export interface AvailableUpdate {
  isMandatory: boolean;
  /** What the maker wrote when releasing it. */
  description: string;
}

export interface OverTheAirUpdates {
  check(): Promise<AvailableUpdate | null>;
  /** Fetches the package; it counts only when its signature verifies against the key built into the app. */
  download(onProgress?: (fraction: number) => void): Promise<void>;
  /** Starts the app again with the package that was fetched. */
  restart(): Promise<void>;
}
