export interface Device {
  /** The servers only know Android and iOS, so the web build counts as Android. */
  readonly operatingSystem: 'android' | 'ios';
  readonly appVersion: string;
  readonly buildNumber: string;
  readonly packageName: string;
  /** Stays the same while the app is installed or, on the web, until localStorage is cleared. */
  uniqueId(): string;
  /**
   * Resolves to true if location services are on, regardless of the app's own permission. On the web, only checks that the
   * browser supports them.
   */
  isLocationServiceOn(): Promise<boolean>;
}
