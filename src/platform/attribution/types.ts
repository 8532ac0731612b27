interface AttributionSettings {
  appToken: string;
  environment: 'sandbox' | 'production';
  /** The service's own domains, the first one tried first. */
  domains: string[];
  onEventFailed(failure: object): void;
  onSessionFailed(failure: object): void;
  /** What the service found out about where the install came from. */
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
  /** The three below exist on iOS only. Statuses: 0 not determined, 1 restricted, 2 denied, 3 authorised. */
  getIdfa(): Promise<string | null>;
  getTrackingStatus(): Promise<number>;
  requestTracking(): Promise<number>;
}
