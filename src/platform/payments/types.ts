/** Data that the server and a payment SDK exchange through the app. The app reads only a few of the fields. */
export type GatewayRecord = Record<string, unknown>;

/** The Juspay SDK, which shows all screens of a payment itself. Requests and events are JSON strings. */
export interface JuspaySdk {
  preFetch(request: string): void;
  createHyperServices(): void;
  /** Resolves to true once a call of `initiate` has completed. */
  isInitialised(): Promise<boolean>;
  initiate(request: string): void;
  process(request: string): void;
  /** Passes back navigation to the SDK's own screens. Returns true if they handled it. */
  handleBackPress(): boolean;
  /** Returns a function that removes the listener. */
  onEvent(listener: (event: string) => void): () => void;
}

/** `open` rejects if the payment fails or the customer closes the payment screen. */
export interface RazorpaySdk {
  open(options: GatewayRecord): Promise<{ razorpay_payment_id?: string }>;
}

/** The methods whose names start with `pay` reject if the bank declines the payment or the customer closes the payment screen. */
export interface NgeniusSdk {
  initSDK(settings: { language: string; shouldShowOrderAmount: boolean }): void;
  isApplePaySupported(): Promise<boolean>;
  payWithCard(order: GatewayRecord): Promise<unknown>;
  /** Completes a payment that the server has started with a saved card. The bank may require a 3-D Secure check. */
  payWithSavedCard(paymentResponse: GatewayRecord): Promise<unknown>;
  payWithApplePay(order: GatewayRecord, config: GatewayRecord): Promise<unknown>;
}
