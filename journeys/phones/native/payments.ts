import type { Answers } from './modules';
import type { Network } from './network';

/** What the shopper chooses on the pages of a payment kit. */
export type Choice = 'paid' | 'refused';

/** What the local shop has a kit report: an event of its own, or how a promise ends. */
interface Report {
  resolve?: object;
  reject?: object;
}

/** Each kit pays on pages of its own and tells how that ended in its own way. The local shop decides. */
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
