import type { MethodResults } from './modules';
import type { Network } from './network';

/** How the payment ends on the simulated screens of a payment SDK. */
export type PaymentOutcome = 'paid' | 'refused';

/**
 * The payment result from the mock server: `resolve` after a successful payment, `reject` after a failed one. For Juspay, it is the
 * payload of an event instead.
 */
interface Report {
  resolve?: object;
  reject?: object;
}

/** Replaces the payment SDKs and their screens. The mock server provides the payment result, which each SDK reports in its own way. */
export function paymentResults(
  network: Network,
  getOutcome: () => PaymentOutcome,
  emit: (event: string, payload: unknown) => void,
): MethodResults {
  const endPayment = async (reference: string) => {
    const { report } = (await network.callMockServer(`/payments/${reference}`, new URLSearchParams({ outcome: getOutcome() }))) as {
      report: Report;
    };
    return report;
  };
  const payWithJuspay = async (request: string) => {
    const { payload } = JSON.parse(request) as { payload: { reference: string } };
    emit('HyperEvent', JSON.stringify(await endPayment(payload.reference)));
  };
  const payWithRazorpay = async ({ reference }: { reference: string }) => {
    const { resolve, reject } = await endPayment(reference);
    emit(resolve ? 'Razorpay::PAYMENT_SUCCESS' : 'Razorpay::PAYMENT_ERROR', resolve ?? reject);
  };
  const payWithNgenius = async ({ reference }: { reference: string }, callback: (status: string) => void) => {
    const { resolve } = await endPayment(reference);
    callback(resolve ? 'Success' : 'Failed');
  };
  return {
    HyperSdkReact: { HyperEvent: 'HyperEvent', isInitialised: () => true, process: (request: string) => void payWithJuspay(request) },
    RNRazorpayCheckout: { open: (options: { reference: string }) => void payWithRazorpay(options) },
    NiSdk: {
      initiateCardPaymentUI: (order: { reference: string }, callback: (status: string) => void) => void payWithNgenius(order, callback),
    },
  };
}
