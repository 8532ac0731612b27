/** Records how customers use the app. After `start`, wait for `onSession`, because the SDK may ignore earlier calls. */
export interface SessionRecording {
  /** Starts a session asynchronously, and a new one when the customer returns to the app after a long time. Calls `onSession` each time. */
  start(projectId: string, isVerbose: boolean, onSession: () => void): void;
  pause(): Promise<unknown>;
  resume(): Promise<unknown>;
  setScreenName(name: string): Promise<unknown>;
  setUserId(id: string): Promise<unknown>;
  setTag(key: string, value: string): Promise<unknown>;
}
