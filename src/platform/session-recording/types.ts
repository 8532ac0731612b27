/** Films how the app is used. Nothing is recorded before `resume`. */
export interface SessionRecording {
  start(projectId: string, isVerbose: boolean): void;
  pause(): void;
  resume(): void;
  isPaused(): Promise<boolean>;
  setScreenName(name: string): void;
  setUserId(id: string): void;
  setTag(key: string, value: string): void;
}
