import { cartItemsOf } from './cart-items';
import { availableSlots } from './available-slots';
import { customerData } from './data/customers';
import { POPUP_NAMES } from './data/popups';
import { ledgerOf } from './ledger';
import { GATEWAYS } from './payments/payment';
import { escaped } from './pictures/svg';
import { products } from './products';
import type { Fault, Session } from './session';

export const FAULT_KINDS: Fault['kind'][] = ['error', 'status', 'slow', 'lost-request', 'lost-response', 'invalid-response'];

/** The age in minutes of a sample order from yesterday, which counts as delivered. */
const YESTERDAY = 24 * 60;
/** The value of the option "New customer" in the list of customers. */
export const NEW_CUSTOMER = 'new';

const STYLE = `body{font:16px/1.5 system-ui;max-width:760px;margin:24px auto;padding:0 16px;color:#333}h1{color:#471f76}h2{margin:32px 0 8px;font-size:20px}
form{margin:8px 0;display:flex;flex-wrap:wrap;align-items:center;gap:8px}input,select,button{font:inherit;padding:8px;max-width:100%}select[multiple]{min-width:280px;height:132px}
pre{overflow:auto;background:#f5f5f5;padding:12px;font-size:13px}.wide{overflow:auto}table{border-collapse:collapse;width:100%}td,th{text-align:left;padding:6px 10px 6px 0;border-bottom:1px solid #e5e0ea;vertical-align:top}`;

const option = (value: string, label: string, isSelected = false) =>
  `<option value="${escaped(value)}"${isSelected ? ' selected' : ''}>${escaped(label)}</option>`;
const form = (action: string, content: string) => `<form method="post" action="/shop/${action}">${content}</form>`;

/** Returns the latest entries of a log as HTML. */
const log = (entries: unknown[]) => {
  const lines = entries.slice(-15).map((entry) => JSON.stringify(entry));
  return `<pre>${escaped(lines.join('\n') || 'none')}</pre>`;
};

function table(headings: string[], rows: (string | number)[][]): string {
  const head = headings.map((heading) => `<th>${heading}</th>`).join('');
  const body = rows.map((row) => `<tr>${row.map((cell) => `<td>${escaped(String(cell))}</td>`).join('')}</tr>`).join('');
  return `<div class="wide"><table><tr>${head}</tr>${body}</table></div>`;
}

function customerSection({ customer, otp }: Session): string {
  const customers = customerData.map(({ name, mobile, country, membership, transactions }) => {
    const traits = [country, membership && 'member', transactions.length && 'wallet balance'].filter(Boolean).join(', ');
    return option(mobile, `${name} (${traits})`, customer?.mobile === mobile);
  });
  const sampleOrders = form(
    'orders',
    `<button name="minutesAgo" value="0">Add a new order</button><button name="minutesAgo" value="${YESTERDAY}">Add an order from yesterday</button>`,
  );
  const codeText = otp ? `. OTP for ${escaped(otp.mobile)}: <b>${otp.text}</b>` : '';
  return `<h2>Customer</h2><p>${customer ? escaped(customer.name) : 'Guest'}${codeText}</p>
${form('sign-in', `<select name="mobile" aria-label="Customer">${customers.join('')}${option(NEW_CUSTOMER, 'New customer')}</select><button>Sign in</button>`)}${customer?.addresses.length ? sampleOrders : ''}`;
}

function orderSection(session: Session): string {
  const { orders, payments } = ledgerOf(session);
  if (!orders.length) return '<h2>Orders and payments</h2><p>None yet.</p>';
  const orderRows = orders.flatMap((order) =>
    order.parts.map(({ number, stage, totals, items }) => [
      `#${number}`,
      stage,
      items.map(({ name, qty }) => `${qty} x ${name}`).join(', '),
      totals.total.toFixed(2),
      order.method,
    ]),
  );
  const paymentRows = payments.map(({ order, gateway, amount, state, refunded }) => [
    `#${order}`,
    gateway,
    amount.toFixed(2),
    state,
    refunded ? refunded.toFixed(2) : '',
  ]);
  return `<h2>Orders and payments</h2>${table(['Order', 'Stage', 'Products', 'Total', 'Method'], orderRows)}${table(['Payment for', 'Gateway', 'Amount', 'State', 'Refunded'], paymentRows)}`;
}

const PACES: [number, string][] = [
  [0, 'orders stand still'],
  [1, 'delivery in 10 minutes'],
  [10, 'delivery in 1 minute'],
  [60, 'delivery in 10 seconds'],
];

function settingsSection(session: Session): string {
  const { soldOut, pace, gateway = '' } = session;
  const { standard } = availableSlots({ ...session, soldOut: { ...soldOut, slots: [] } });
  const slots = standard.map(({ value, name }) => option(value, name, soldOut.slots.includes(value)));
  const inCart = new Set(cartItemsOf(session).map(({ productId }) => productId));
  const sellable = products
    .filter((product) => !product.virtual && !product.cuts)
    .sort((a, b) => Number(inCart.has(b.id)) - Number(inCart.has(a.id)));
  return `<h2>Delivery speed</h2>${form('pace', `<select name="pace" aria-label="Delivery speed">${PACES.map(([value, label]) => option(String(value), label, value === pace)).join('')}</select><button>Set</button><button name="ahead" value="2">Skip 2 minutes</button>`)}
<p>An order with a later delivery slot waits for its slot. "Skip 2 minutes" starts it immediately.</p>
<h2>Payment gateway</h2>${form('gateway', `<select name="gateway" aria-label="Gateway">${option('', 'default of the country')}${GATEWAYS.map((each) => option(each, each, each === gateway)).join('')}</select><button>Set</button>`)}
<h2>Sold out</h2>${form('sold-out', `<select multiple name="slots" aria-label="Slots">${slots.join('')}</select><select multiple name="products" aria-label="Products">${sellable.map(({ id, name }) => option(id, name, soldOut.products.includes(id))).join('')}</select><button>Mark the selected ones as sold out</button>`)}`;
}

/** Returns the web page on which developers control the session. */
export function controlPage(session: Session, flags: Record<string, string>): string {
  const { trackingDisabled } = session;
  return `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>The mock server</title><style>${STYLE}</style>
<h1>The mock server</h1><p>A mock of the company's servers. <a href="/">Open the app</a></p>
${customerSection(session)}${orderSection(session)}${settingsSection(session)}
<h2>Simulate a fault</h2>
${form('faults', `<input name="path" placeholder="utils/init" aria-label="Part of the URL" required><select name="kind" aria-label="Fault">${FAULT_KINDS.map((kind) => option(kind, kind)).join('')}</select><input name="times" type="number" value="1" aria-label="Number of requests"><button>Add</button>`)}
<p>"lost-request" drops the request before it is processed. "lost-response" processes the request and drops the response.</p>
<h2>Remote Config</h2>${log(Object.entries(flags))}
${form('flags', '<input name="name" placeholder="geo_location_onboarding" aria-label="Flag"><input name="value" placeholder="0" aria-label="Value"><button>Set</button>')}
<h2>Popup on the home screen</h2>
${form('flags', `<input type="hidden" name="name" value="shop_popup"><select name="value" aria-label="Popup">${POPUP_NAMES.map((name) => option(name, name, name === flags.shop_popup)).join('')}</select><button>Show when the app opens next</button>`)}
<h2>Tracking</h2>${form('tracking', `<button name="disabled" value="${trackingDisabled ? '0' : '1'}">${trackingDisabled ? 'Switch on' : 'Switch off'}</button>when the app opens next`)}
${form('reset', '<button>Reset this session</button>')}
<h2>Rejected requests</h2>${log(session.rejectedRequests)}<h2>Events</h2>${log(session.events)}</html>`;
}
