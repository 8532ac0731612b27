/** A file that the bundler packs with the app. */
export interface ShippedFile {
  readonly uri: string;
  /** Zero for all but pictures. */
  readonly width: number;
  readonly height: number;
}
