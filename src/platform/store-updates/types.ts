export type UpdateStatus = 'downloaded' | 'stopped' | 'running';

/** Installs new releases from the Play Store without leaving the app. Only for Android. */
export interface StoreUpdates {
  isUpdateNeeded(): Promise<boolean>;
  /** A flexible update downloads in the background. An immediate one covers the app while it downloads. */
  start(kind: 'flexible' | 'immediate'): Promise<void>;
  /** Returns a function that removes the listener. */
  onStatus(listener: (status: UpdateStatus) => void): () => void;
  installDownloaded(): void;
}
