/** What this build was told about its surroundings. Values come from outside and may be missing. */
export interface BuildSettings {
  env: Record<string, unknown>;
  /** The web site's domain, whose links open the app. */
  webDomain: string;
  shortLinkDomain: string;
  /** Base of pictures and fixed pages. */
  staticUrl: string;
  /** By which the payment kit knows this shop's pages. */
  paymentClientId: string;
}
