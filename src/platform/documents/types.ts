export interface Documents {
  /**
   * Fetches a PDF to where the shopper finds it, without any login, and gives the place where it lies. Fails where
   * the server refuses it, and with `StorageRefusedError` where the shopper does not let the app store anything.
   * Where the system has told of a failure by itself, the place is empty.
   */
  download(file: { fileName: string; url: string }): Promise<string>;
  /** Shows a downloaded PDF in the system's viewer. */
  open(path: string): Promise<void>;
  /** Forgets a PDF that only the app itself could find again. */
  remove(path: string): Promise<void>;
}

export class StorageRefusedError extends Error {
  override readonly name = 'StorageRefusedError';
}
