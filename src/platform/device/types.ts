export interface Device {
  /** The servers only know these two systems, so the web build counts as Android. */
  readonly operatingSystem: 'android' | 'ios';
  readonly appVersion: string;
  readonly buildNumber: string;
  readonly packageName: string;
  /** Stays the same for as long as the app is installed. */
  uniqueId(): string;
  /** Whether location services are on, regardless of the app's own permission. */
  isLocationServiceOn(): Promise<boolean>;
}
