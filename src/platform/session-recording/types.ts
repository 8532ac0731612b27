/** Films how the app is used, and nothing before `resume`. Each call but `start` is lost on it while it has no session. */
export interface SessionRecording {
  /** Begins a session by and by, and a new one after a long absence. */
  start(projectId: string, isVerbose: boolean, onSession: () => void): void;
  pause(): Promise<unknown>;
  resume(): Promise<unknown>;
  setScreenName(name: string): Promise<unknown>;
  setUserId(id: string): Promise<unknown>;
  setTag(key: string, value: string): Promise<unknown>;
}
