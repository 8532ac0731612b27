// The next two packages have no types. These declarations cover only what the app uses.
declare module '@network-international/react-native-ngenius' {
  type GatewayRecord = Record<string, unknown>;
  export function configureSDK(settings: { language: string; shouldShowOrderAmount: boolean }): void;
  export function isApplePaySupported(): Promise<boolean>;
  export function initiateCardPayment(order: GatewayRecord): Promise<unknown>;
  export function executeThreeDSTwo(paymentResponse: GatewayRecord): Promise<unknown>;
  export function initiateApplePay(order: GatewayRecord, config: GatewayRecord): Promise<unknown>;
}

declare module 'react-native-razorpay' {
  const RazorpayCheckout: { open(options: Record<string, unknown>): Promise<{ razorpay_payment_id?: string }> };
  export default RazorpayCheckout;
}
