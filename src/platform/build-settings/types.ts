/** Settings that app.config.ts writes into the build. The web build replaces `env` and `staticUrl`. */
export interface BuildSettings {
  /** URLs, app IDs and flags. On the web, some are missing, and the server can replace the others with values of any type. */
  env: Record<string, unknown>;
  /** Domain of the website. Links to its subdomains, such as `www`, open the app. */
  webDomain: string;
  shortLinkDomain: string;
  /** Base URL of images and static pages. */
  staticUrl: string;
  /** The app's client ID for the Juspay SDK. */
  paymentClientId: string;
}
