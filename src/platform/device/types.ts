export interface Device {
  /** The servers know two systems; the browser build counts as Android. */
  readonly operatingSystem: 'android' | 'ios';
  readonly appVersion: string;
  readonly buildNumber: string;
  readonly packageName: string;
  /** Stays the same for as long as the app is installed. */
  uniqueId(): string;
  /** Whether the phone's location service is on, whatever this app may use. */
  isLocationServiceOn(): Promise<boolean>;
}
