export interface BundledFile {
  readonly uri: string;
  /** `width` and `height` are 0 unless the file is an image. */
  readonly width: number;
  readonly height: number;
}
