export interface Photo {
  /** URI that `fetch` can read for as long as the app runs. */
  filePath: string;
  fileName: string;
}

export interface Camera {
  /**
   * Takes one photo. Resolves to undefined if the customer cancels or denies the permission for now, and to 'blocked' if
   * only the system settings can grant it.
   */
  capturePhoto(): Promise<Photo | 'blocked' | undefined>;
}
