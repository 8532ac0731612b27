/** Settings that app.config.ts writes into the build. */
export interface BuildSettings {
  /** URLs, app IDs and flags. On the web, the server can replace them, so any value may be missing or of another type. */
  env: Record<string, unknown>;
  /** Domain of the website. Links to its subdomains, such as `www`, open the app. */
  webDomain: string;
  shortLinkDomain: string;
  /** Base URL of images and static pages. */
  staticUrl: string;
  /** The app's client ID for the Juspay SDK. */
  paymentClientId: string;
}
