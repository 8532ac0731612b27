/** The splash screen, which is visible while the app starts. */
export interface Splash {
  /** Keeps the splash screen visible until `hide` is called. */
  keep(): void;
  hide(): void;
}
