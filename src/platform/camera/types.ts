export interface Photo {
  /** Readable with `fetch` for as long as the app runs. */
  filePath: string;
  fileName: string;
}

export interface Camera {
  /**
   * Takes one photo; nothing when the shopper changes his mind. "blocked": only the phone's settings can give the
   * camera back to the app.
   */
  capturePhoto(): Promise<Photo | 'blocked' | undefined>;
}
