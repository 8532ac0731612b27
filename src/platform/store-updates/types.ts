export type UpdateStatus = 'downloaded' | 'stopped' | 'running';

/** New releases from the phone's app store, installed from within the app. */
export interface StoreUpdates {
  isUpdateNeeded(): Promise<boolean>;
  /** A flexible update downloads while the app is used, an immediate one takes the screen. */
  start(kind: 'flexible' | 'immediate'): Promise<void>;
  /** Gives the function that ends the listening. */
  onStatus(listener: (status: UpdateStatus) => void): () => void;
  installDownloaded(): void;
}
