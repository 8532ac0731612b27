export interface Documents {
  /**
   * Downloads a PDF and resolves to its path. On the web, the request contains no cookies.
   * On Android, the path is empty if the download failed, because a system notification has already reported the failure.
   * On iOS and the web, a failed download rejects. Rejects with `StorageRefusedError` if the customer denies Android's
   * storage permission.
   */
  download(file: { fileName: string; url: string }): Promise<string>;
  /** Opens a downloaded PDF in the system's viewer. Does nothing on the web. */
  open(path: string): Promise<void>;
  /** Deletes the app's copy of a downloaded PDF. A PDF in the customer's own Downloads folder stays there. */
  remove(path: string): Promise<void>;
}

/** Error message for the customer. */
export const DOWNLOAD_FAILED = 'The download failed. Please try again.';

export class StorageRefusedError extends Error {
  override readonly name = 'StorageRefusedError';
}
