interface AttributionSettings {
  appToken: string;
  environment: 'sandbox' | 'production';
  /** Adjust's server domains, in the order in which the SDK tries them. */
  domains: string[];
  onEventFailed(failure: object): void;
  onSessionFailed(failure: object): void;
  /** Called with the install's attribution data, such as the ad network. */
  onAttribution(attribution: object): void;
}

interface AttributionEvent {
  token: string;
  callbackParameters: Record<string, string>;
  partnerParameters: Record<string, string>;
  revenue?: { amount: number; currency: string };
  deduplicationId?: string;
}

export interface Attribution {
  start(settings: AttributionSettings): void;
  addGlobalCallbackParameter(key: string, value: string): void;
  trackEvent(event: AttributionEvent): void;

  getGoogleAdvertisingId(): Promise<string | null>;
  /** Resolves to Apple's advertising ID. iOS only. */
  getIdfa(): Promise<string | null>;
  /** Resolves to 0 (not determined), 1 (restricted), 2 (denied) or 3 (authorised). iOS only. */
  getTrackingStatus(): Promise<number>;
  /** Shows the tracking prompt of iOS, unless it was shown before. Resolves to the tracking status. */
  requestTracking(): Promise<number>;
}
