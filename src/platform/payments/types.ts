/** What a gateway was handed by the shop. The app passes it on unread. */
export type GatewayRecord = Record<string, unknown>;

/** Shows all pages of a payment by itself. Requests and events are JSON texts. */
export interface JuspayKit {
  preFetch(request: string): void;
  createHyperServices(): void;
  /** Whether an `initiate` has completed. */
  isInitialised(): Promise<boolean>;
  initiate(request: string): void;
  process(request: string): void;
  /** True when the kit's own pages have used the back press. */
  takeBackPress(): boolean;
  /** Gives the way to stop listening. */
  onEvent(listener: (event: string) => void): () => void;
}

/** Fails when the payment does, or when the shopper closes it. */
export interface RazorpayKit {
  open(options: GatewayRecord): Promise<{ razorpay_payment_id?: string }>;
}

/** Each payment fails when it is refused or closed. */
export interface NgeniusKit {
  initSDK(settings: { language: string; shouldShowOrderAmount: boolean }): void;
  isApplePaySupported(): Promise<boolean>;
  payWithCard(order: GatewayRecord): Promise<unknown>;
  /** Has the bank ask the owner of a saved card. */
  payWithSavedCard(paymentResponse: GatewayRecord): Promise<unknown>;
  payWithApplePay(order: GatewayRecord, config: GatewayRecord): Promise<unknown>;
}
