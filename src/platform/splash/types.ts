/** The picture that the system shows while the app starts. */
export interface Splash {
  /** Keeps it up until `hide` is called. */
  keep(): void;
  hide(): void;
}
