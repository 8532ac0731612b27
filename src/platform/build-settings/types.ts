/** Settings that app.config.ts writes into the build. The values in `env` come from outside and may be missing. */
export interface BuildSettings {
  env: Record<string, unknown>;
  /** Domain of the website. Links to this domain open the app. */
  webDomain: string;
  shortLinkDomain: string;
  /** Base URL of images and static pages. */
  staticUrl: string;
  /** The app's client ID for the Juspay SDK. */
  paymentClientId: string;
}
