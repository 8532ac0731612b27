import { linesOf } from './cart-lines';
import { customerData } from './data/customers';
import { POPUPS } from './data/popups';
import { ledgerOf } from './ledger';
import { openSlots } from './open-slots';
import { GATEWAYS } from './payments/payment';
import { escaped } from './pictures/svg';
import type { Session } from './session';
import { items } from './shelf';

export const FAULTS = ['error', 'status', 'slow', 'lost', 'unheard', 'nonsense'];

/** The age in minutes of a sample order from yesterday, which counts as delivered. */
const YESTERDAY = 24 * 60;
/** The option in the list of customers that signs in a new customer. */
export const NEWCOMER = 'new';

const STYLE = `body{font:16px/1.5 system-ui;max-width:760px;margin:24px auto;padding:0 16px;color:#333}h1{color:#471f76}h2{margin:32px 0 8px;font-size:20px}
form{margin:8px 0;display:flex;flex-wrap:wrap;align-items:center;gap:8px}input,select,button{font:inherit;padding:8px;max-width:100%}select[multiple]{min-width:280px;height:132px}
pre{overflow:auto;background:#f5f5f5;padding:12px;font-size:13px}.wide{overflow:auto}table{border-collapse:collapse;width:100%}td,th{text-align:left;padding:6px 10px 6px 0;border-bottom:1px solid #e5e0ea;vertical-align:top}`;

const option = (value: string, label: string, isChosen = false) =>
  `<option value="${escaped(value)}"${isChosen ? ' selected' : ''}>${escaped(label)}</option>`;
const form = (action: string, content: string) => `<form method="post" action="/shop/${action}">${content}</form>`;
const list = (entries: unknown[]) =>
  `<pre>${escaped(
    entries
      .slice(-15)
      .map((entry) => JSON.stringify(entry))
      .join('\n') || 'none',
  )}</pre>`;
const table = (heads: string[], rows: (string | number)[][]) =>
  `<div class="wide"><table><tr>${heads.map((head) => `<th>${head}</th>`).join('')}</tr>${rows.map((row) => `<tr>${row.map((cell) => `<td>${escaped(String(cell))}</td>`).join('')}</tr>`).join('')}</table></div>`;

function shopperPart({ shopper: { customer, code } }: Session): string {
  const people = customerData.map(({ name, mobile, country, membership, wallet }) => {
    const traits = [country, membership && 'member', wallet.length && 'wallet money'].filter(Boolean).join(', ');
    return option(mobile, `${name} (${traits})`, customer?.mobile === mobile);
  });
  const orders = form(
    'orders',
    `<button name="minutesAgo" value="0">Send an order on its way</button><button name="minutesAgo" value="${YESTERDAY}">Add an order of yesterday</button>`,
  );
  return `<h2>Who is shopping</h2><p>${customer ? escaped(customer.name) : 'A guest'}${code ? `. Code for ${escaped(code.mobile)}: <b>${code.text}</b>` : ''}</p>
${form('sign-in', `<select name="mobile" aria-label="Customer">${people.join('')}${option(NEWCOMER, 'Somebody new')}</select><button>Sign in</button>`)}${customer?.addresses.length ? orders : ''}`;
}

function ledgerPart(session: Session): string {
  const { orders, payments } = ledgerOf(session);
  if (!orders.length) return '<h2>Ordered and paid</h2><p>Nothing yet.</p>';
  const parts = orders.flatMap((order) =>
    order.parts.map(({ number, stage, account, items: goods }) => [
      `#${number}`,
      stage,
      goods.map(({ name, qty }) => `${qty} x ${name}`).join(', '),
      account.total.toFixed(2),
      order.method,
    ]),
  );
  const paid = payments.map(({ order, gateway, amount, state, refunded }) => [
    `#${order}`,
    gateway,
    amount.toFixed(2),
    state,
    refunded ? refunded.toFixed(2) : '',
  ]);
  return `<h2>Ordered and paid</h2>${table(['Order', 'State', 'Goods', 'Total', 'Method'], parts)}${table(['Payment for', 'Gateway', 'Amount', 'State', 'Given back'], paid)}`;
}

const PACES: [number, string][] = [
  [0, 'stands still'],
  [1, 'ten minutes to the door'],
  [10, 'a minute to the door'],
  [60, 'ten seconds to the door'],
];

function shopPart(session: Session): string {
  const { soldOut, pace, gateway = '' } = session;
  const { standard } = openSlots({ ...session, soldOut: { ...soldOut, slots: [] } });
  const slots = standard.map(({ value, name }) => option(value, name, soldOut.slots.includes(value)));
  const inCart = new Set(linesOf(session).map(({ product }) => product));
  const goods = items.filter((item) => !item.virtual && !item.cuts).sort((a, b) => Number(inCart.has(b.id)) - Number(inCart.has(a.id)));
  return `<h2>Rider</h2>${form('pace', `<select name="pace" aria-label="Pace">${PACES.map(([value, label]) => option(String(value), label, value === pace)).join('')}</select><button>Set</button><button name="ahead" value="2">Two minutes ahead</button>`)}
<p>An order for a later time waits for it; two minutes ahead, it is on its way.</p>
<h2>Payments</h2>${form('gateway', `<select name="gateway" aria-label="Gateway">${option('', 'as usual in the country')}${GATEWAYS.map((each) => option(each, each, each === gateway)).join('')}</select><button>Set</button>`)}
<h2>Sold out</h2>${form('sold-out', `<select multiple name="slots" aria-label="Slots">${slots.join('')}</select><select multiple name="goods" aria-label="Goods">${goods.map(({ id, name }) => option(id, name, soldOut.goods.includes(id))).join('')}</select><button>Sell out what is marked</button>`)}`;
}

/** Returns the page on which a person controls the session. */
export function controlPage(session: Session, flags: Record<string, string>): string {
  const { trackingDisabled } = session;
  return `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>The local shop</title><style>${STYLE}</style>
<h1>The local shop</h1><p><a href="/">Open the app</a></p>
${shopperPart(session)}${ledgerPart(session)}${shopPart(session)}
<h2>Ask for a fault</h2>
${form('faults', `<input name="path" placeholder="utils/init" aria-label="Part of the address" required><select name="kind" aria-label="Fault">${FAULTS.map((kind) => option(kind, kind)).join('')}</select><input name="times" type="number" value="1" aria-label="How often"><button>Ask</button>`)}
<p>"lost" drops the call before anything is done, "unheard" does the work and drops the answer.</p>
<h2>Flags</h2>${list(Object.entries(flags))}
${form('flags', '<input name="name" placeholder="geo_location_onboarding" aria-label="Flag"><input name="value" placeholder="0" aria-label="Value"><button>Set</button>')}
<h2>Over the home page</h2>
${form('flags', `<input type="hidden" name="name" value="shop_popup"><select name="value" aria-label="Popup">${POPUPS.map((kind) => option(kind, kind, kind === flags.shop_popup)).join('')}</select><button>Show at the next opening</button>`)}
<h2>Tracking</h2>${form('tracking', `<button name="disabled" value="${trackingDisabled ? '0' : '1'}">${trackingDisabled ? 'Switch on' : 'Switch off'}</button>from the next opening of the app on`)}
${form('reset', '<button>Start afresh</button>')}
<h2>Refused requests</h2>${list(session.refused)}<h2>Events</h2>${list(session.events)}</html>`;
}
