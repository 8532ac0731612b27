import { priceText } from '../money';
import type { Purchase } from '../orders/purchase';
import { escaped } from '../pictures/svg';
import { InvalidRequest, formOf } from '../requests';
import { originOf, logRejectedRequest, sessionOf, type ShopApp, type ShopContext } from '../session';
import { paymentOf } from './gateways';
import type { Gateway, Payment } from './payment';
import { acceptPayment } from './settle';

/**
 * The results that can be selected on the payment page. `reported` is the result that the app gets immediately. It can be
 * wrong: a payment may be reported as failed, but be charged.
 */
const OUTCOMES = {
  paid: { label: 'Pay', hint: 'The payment succeeds.', reported: 'paid' },
  refused: { label: 'Decline', hint: 'The bank declines the payment.', reported: 'failed' },
  closed: { label: 'Close', hint: 'Go back without paying.', reported: 'closed' },
  lost: {
    label: 'Pay without a response',
    hint: 'The payment succeeds, but the app receives an error. The store gets the correct result a few seconds later.',
    reported: 'failed',
  },
  later: { label: 'Pay later', hint: 'You approve the payment on another phone after a few seconds.', reported: 'failed' },
  never: { label: 'Never pay', hint: 'The payment is pending for a few seconds and then fails.', reported: 'failed' },
} as const;
type Outcome = keyof typeof OUTCOMES;
type ReportedResult = (typeof OUTCOMES)[Outcome]['reported'];

const isOutcome = (text: string): text is Outcome => Object.hasOwn(OUTCOMES, text);

/** Delay in milliseconds until the gateway notifies the server of a result that the app has not received. */
const NOTIFICATION_DELAY_MS = 8000;

/**
 * Applies the selected result, and returns the result for the app. Once a purchase is placed or cancelled, the gateway
 * rejects further payments for it.
 */
function applyOutcome(purchase: Purchase, payment: Payment, outcome: Outcome): ReportedResult {
  const notification = (isPaid: boolean) => ({ at: Date.now() + NOTIFICATION_DELAY_MS, isPaid });
  if (purchase.state !== 'awaiting' || payment.state !== 'open') {
    if (payment.state === 'open') payment.state = outcome === 'closed' ? 'closed' : 'refused';
    return outcome === 'closed' ? 'closed' : 'failed';
  }
  const changes: Record<Outcome, Partial<Payment>> = {
    paid: { state: 'charged' },
    refused: { state: 'refused' },
    closed: { state: 'closed' },
    lost: { state: 'charged', notification: notification(true) },
    later: { state: 'awaited', notification: notification(true) },
    never: { state: 'awaited', notification: notification(false) },
  };
  Object.assign(payment, changes[outcome]);
  return OUTCOMES[outcome].reported;
}

const promiseResult = (reported: ReportedResult, value: object) =>
  reported === 'paid' ? { resolve: value } : { reject: { code: reported } };

/**
 * The results that the SDK of each gateway reports to the app. If an SDK returns a promise, `resolve` is its value and
 * `reject` its error.
 */
const REPORTS: Record<string, (reported: ReportedResult, payment: Pick<Payment, 'sid'>) => object> = {
  juspay: (reported) =>
    reported === 'paid'
      ? { event: 'process_result', error: false, payload: { status: 'charged' } }
      : {
          event: 'process_result',
          error: true,
          errorCode: 'E01',
          errorMessage: 'Not paid',
          payload: { status: reported === 'closed' ? 'backpressed' : 'failed' },
        },
  razorpay: (reported, { sid }) => promiseResult(reported, { razorpay_payment_id: `pay_${sid}` }),
  ngenius: (reported) => promiseResult(reported, { status: 'Success' }),
};

const STYLE = `body{margin:0;min-height:100vh;box-sizing:border-box;padding:24px 20px;font:16px/1.4 system-ui,sans-serif;color:#333;background:#f4f1f8}
main{max-width:420px;margin:0 auto}h1{margin:4px 0;font-size:34px;color:#471f76}p{margin:0 0 20px;color:#666}
button{display:block;width:100%;min-height:60px;margin:0 0 10px;padding:10px 16px;border:1px solid #d9d0e4;border-radius:12px;background:#fff;font:inherit;text-align:left;color:inherit;cursor:pointer}
button b{display:block}button small{color:#666}button[value=paid]{border-color:#471f76;background:#471f76;color:#fff}button[value=paid] small{color:#e5dcf0}`;

/**
 * Returns the HTML of the payment page. In a frame over the app, `script` sends the result to the app. Without `script`,
 * the page submits the form.
 */
function paymentPage({ number, country }: Purchase, { sid, amount }: Payment, script = ''): string {
  const choices = Object.entries(OUTCOMES).map(
    ([name, { label, hint }]) => `<button name="outcome" value="${name}"><b>${label}</b><small>${hint}</small></button>`,
  );
  return `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>Payment</title><style>${STYLE}</style>
<main><h1>${escaped(priceText(country, amount))}</h1><p>Order #${number} at Kelvaro. This is a test page: you are not charged.</p>
<form method="post" action="/payments/${sid}">${choices.join('')}</form></main>${script && `<script>${script}</script>`}</html>`;
}

/** Returns a script that sends the payment result to the parent page, which recognises the frame by the source of the message. */
const frameScript = (gateway: string) => `const send = (report) => parent.postMessage(JSON.stringify(report), '*');
${gateway === 'juspay' ? "send({ event: 'hide_loader' });\nsend({ event: 'log_stream', payload: { category: 'screen', label: 'payment_page' } });" : ''}
document.forms[0].addEventListener('submit', async (event) => {
  event.preventDefault();
  const body = 'outcome=' + event.submitter.value;
  const response = await fetch(event.target.action, { method: 'POST', body, headers: { 'content-type': 'application/x-www-form-urlencoded' } });
  send((await response.json()).report);
});`;

/** Returns the payment ID (`sid`) from the data that the SDK has received. */
const sidIn = (request: string) => /"reference":\s*"(\w+)"/.exec(request)?.[1];

/** Reports a failed payment if the SDK can't read the data that it has received. */
function rejectSdkData(c: ShopContext, gateway: Gateway) {
  logRejectedRequest(sessionOf(c), c, `the payment page of ${gateway} received invalid data`);
  const report = REPORTS[gateway]?.('failed', { sid: '' });
  return c.html(`<!doctype html><title>Payment</title><script>parent.postMessage(${JSON.stringify(JSON.stringify(report))}, '*')</script>`);
}

/**
 * Returns the URL that CCAvenue opens after the payment. Also records a successful payment, because CCAvenue has no SDK from
 * which the app could get the result and confirm it.
 */
function returnUrl(c: ShopContext, reported: ReportedResult): string {
  const { customer, purchase, payment } = paymentOf(c);
  if (reported !== 'paid') return `${originOf(c)}/checkout/return/retry/sid/${payment.sid}/`;
  acceptPayment(customer, purchase, payment);
  return `${originOf(c)}/checkout/return/success/order/${purchase.number}/`;
}

export function paymentPageRoutes(app: ShopApp) {
  app.get('/payments/:gateway', (c) => {
    const gateway = c.req.param('gateway') as Gateway;
    if (!REPORTS[gateway]) throw new InvalidRequest(`unknown gateway "${gateway}"`);
    const sid = sidIn(c.req.query('request') ?? '');
    return sid ? c.redirect(`/payments/${gateway}/${sid}`) : rejectSdkData(c, gateway);
  });

  app.get('/payments/:gateway/:sid', (c) => {
    const { purchase, payment } = paymentOf(c);
    return c.html(paymentPage(purchase, payment, frameScript(c.req.param('gateway'))));
  });

  app.get('/ccavenuepay/redirect/:pay/sid/:sid/', (c) => {
    const { purchase, payment } = paymentOf(c);
    return c.html(paymentPage(purchase, payment));
  });

  app.post('/payments/:sid', async (c) => {
    const { outcome } = await formOf(c, ['outcome']);
    if (!isOutcome(outcome)) throw new InvalidRequest(`unknown outcome "${outcome}"`);
    const { purchase, payment } = paymentOf(c);
    const reported = applyOutcome(purchase, payment, outcome);
    const report = REPORTS[payment.gateway];
    return report ? c.json({ report: report(reported, payment) }) : c.redirect(returnUrl(c, reported), 303);
  });

  // The app recognises these URLs and closes the payment page, so customers hardly ever see this text.
  app.get('/checkout/return/:outcome{success|retry}/*', (c) => c.text('You can go back to the app.'));
}
