import { openPaymentFrame } from './payment-frame';
import type { JuspaySdk, NgeniusSdk, RazorpaySdk } from './types';

const listeners = new Set<(event: string) => void>();
const emit = (event: string) => listeners.forEach((listener) => listener(event));
let isInitialised = false;

export const juspaySdk: JuspaySdk = {
  preFetch: () => undefined,
  createHyperServices: () => undefined,
  isInitialised: async () => isInitialised,
  initiate() {
    isInitialised = true;
    emit(JSON.stringify({ event: 'initiate_result', error: false }));
  },
  process: (request) =>
    openPaymentFrame('juspay', request, (report) => {
      emit(JSON.stringify(report));
      return report.event === 'process_result';
    }),
  handleBackPress: () => false,
  onEvent(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** Opens the payment page for SDKs whose calls return a promise. */
const pay = <Result>(gateway: string, request: unknown): Promise<Result> =>
  new Promise((resolve, reject) => {
    openPaymentFrame(gateway, JSON.stringify(request), (report) => {
      if ('resolve' in report) resolve(report.resolve as Result);
      else reject(new Error(JSON.stringify(report.reject)));
      return true;
    });
  });

export const razorpaySdk: RazorpaySdk = { open: (options) => pay('razorpay', options) };

export const ngeniusSdk: NgeniusSdk = {
  initSDK: () => undefined,
  isApplePaySupported: () => Promise.reject(new Error('Only iOS has Apple Pay')),
  payWithCard: (order) => pay('ngenius', order),
  payWithSavedCard: (paymentResponse) => pay('ngenius', paymentResponse),
  payWithApplePay: (order) => pay('ngenius', order),
};
