import type { Answers } from './modules';
import type { Network } from './network';

/** The result that the customer chooses on the screens of a payment SDK. */
export type Choice = 'paid' | 'refused';

/** What a payment SDK reports, as defined by the local shop: an event, or the result or the error of a promise. */
interface Report {
  resolve?: object;
  reject?: object;
}

/** Replaces the payment SDKs. Each has its own screens and its own way to report the result, which the local shop provides. */
export function paymentAnswers(network: Network, choose: () => Choice, emit: (event: string, payload: unknown) => void): Answers {
  const settle = async (reference: string) => {
    const { report } = (await network.askShop(`/payments/${reference}`, new URLSearchParams({ outcome: choose() }))) as { report: Report };
    return report;
  };
  const payAtJuspay = async (request: string) => {
    const { payload } = JSON.parse(request) as { payload: { reference: string } };
    emit('HyperEvent', JSON.stringify(await settle(payload.reference)));
  };
  const payAtRazorpay = async ({ reference }: { reference: string }) => {
    const { resolve, reject } = await settle(reference);
    emit(resolve ? 'Razorpay::PAYMENT_SUCCESS' : 'Razorpay::PAYMENT_ERROR', resolve ?? reject);
  };
  const payAtNgenius = async ({ reference }: { reference: string }, tell: (status: string) => void) => {
    const { resolve } = await settle(reference);
    tell(resolve ? 'Success' : 'Failed');
  };
  return {
    HyperSdkReact: { HyperEvent: 'HyperEvent', isInitialised: () => true, process: (request: string) => void payAtJuspay(request) },
    RNRazorpayCheckout: { open: (options: { reference: string }) => void payAtRazorpay(options) },
    NiSdk: { initiateCardPaymentUI: (order: { reference: string }, tell: (status: string) => void) => void payAtNgenius(order, tell) },
  };
}
