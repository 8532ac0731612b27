export interface Documents {
  /**
   * Downloads a PDF to where the customer can find it, without sending credentials, and returns its path.
   * Rejects if the server returns an error, or with `StorageRefusedError` if the customer denies the storage permission.
   * The path is empty if the download failed and the system has already reported that.
   */
  download(file: { fileName: string; url: string }): Promise<string>;
  /** Opens a downloaded PDF in the system's viewer. */
  open(path: string): Promise<void>;
  /** Deletes a downloaded PDF if it is stored where only the app can find it. */
  remove(path: string): Promise<void>;
}

/** Error message for the customer. */
export const DOWNLOAD_FAILED = 'The download failed. Please try again.';

export class StorageRefusedError extends Error {
  override readonly name = 'StorageRefusedError';
}
