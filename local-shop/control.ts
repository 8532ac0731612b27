import { customerData } from './data/customers';
import { ledgerOf } from './ledger';
import { ordersOf } from './orders/list';
import { setPace } from './orders/progress';
import { orderForCustomer } from './orders/samples';
import { catchUp } from './payments/settle';
import { GATEWAYS } from './payments/payment';
import { escaped } from './pictures/svg';
import { ContractBreach } from './requests';
import { resetSession, sessionOf, type Fault, type Session, type ShopApp, type ShopContext } from './session';
import { signIn } from './shopper';

/** What the app asks its remote configuration for, beside what a person or a journey has set. */
const flagsOf = (session: Session) => ({ geo_location_onboarding: '{"active":1,"variant":"1"}', ...session.flags });

const KINDS = ['error', 'status', 'slow', 'lost', 'nonsense'];

/** A journey sends JSON, the page below a form. */
async function inputOf(c: ShopContext): Promise<Record<string, unknown>> {
  if (c.req.header('content-type')?.startsWith('application/json')) return c.req.json();
  return c.req.parseBody();
}

/** Back to the page for a person, the session's state for a journey. */
const done = (c: ShopContext) =>
  c.req.header('content-type')?.startsWith('application/json') ? c.json(stateOf(sessionOf(c))) : c.redirect('/shop');

const stateOf = ({ flags, faults, events, refused, shopper, country, place, trackingDisabled }: Session) => ({
  country,
  place,
  trackingDisabled,
  flags,
  faults,
  customer: shopper.customer?.name,
  code: shopper.code,
  cart: shopper.cart,
  refused,
  events,
});

function page(session: Session): string {
  const { trackingDisabled } = session;
  const { customer, code } = session.shopper;
  const flags = Object.entries(flagsOf(session));
  const people = customerData.map(({ name, mobile, country }) => `<option value="${mobile}">${escaped(name)}, ${country}, ${mobile}</option>`);
  const list = (entries: unknown[]) => `<pre>${escaped(entries.slice(-15).map((entry) => JSON.stringify(entry)).join('\n') || 'none')}</pre>`;
  return `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>The local shop</title>
<style>body{font:16px/1.5 system-ui;max-width:720px;margin:24px auto;padding:0 16px;color:#333}h1{color:#471f76}form{margin:8px 0 24px;display:flex;flex-wrap:wrap;align-items:center;gap:8px}input,select,button{font:inherit;padding:8px}pre{overflow:auto;background:#f5f5f5;padding:12px;font-size:13px}</style>
<h1>The local shop</h1><p><a href="/">Open the app</a></p>
<h2>Who is shopping</h2><p>${customer ? escaped(customer.name) : 'A guest'}${code ? `. Code for ${escaped(code.mobile)}: <b>${code.text}</b>` : ''}</p>
<form method="post" action="/shop/sign-in"><select name="mobile" aria-label="Customer">${people.join('')}</select><button>Sign in</button></form>
${customer?.addresses.length ? '<form method="post" action="/shop/orders"><button>Send an order on its way</button></form>' : ''}
<h2>Flags</h2>${list(flags)}
<form method="post" action="/shop/flags"><input name="name" placeholder="geo_location_onboarding" aria-label="Flag"><input name="value" placeholder="0" aria-label="Value"><button>Set</button></form>
<h2>Tracking</h2><form method="post" action="/shop/tracking"><button name="disabled" value="${trackingDisabled ? '0' : '1'}">${trackingDisabled ? 'Switch on' : 'Switch off'}</button>from the next opening of the app on</form>
<h2>Ask for a fault</h2>
<form method="post" action="/shop/faults"><input name="path" placeholder="utils/init" aria-label="Part of the address" required><select name="kind" aria-label="Fault">${KINDS.map((kind) => `<option>${kind}</option>`).join('')}</select><input name="times" type="number" value="1" aria-label="How often"><button>Ask</button></form>
<form method="post" action="/shop/reset"><button>Start afresh</button></form>
<h2>Refused requests</h2>${list(session.refused)}<h2>Events</h2>${list(session.events)}</html>`;
}

/** The page and the calls by which a person or a journey rules the session. */
export function controlRoutes(app: ShopApp) {
  app.get('/remote-config', (c) => c.json(flagsOf(sessionOf(c))));

  app.get('/shop', (c) => c.html(page(sessionOf(c))));
  app.get('/shop/ledger', (c) => c.json(ledgerOf(sessionOf(c))));
  app.get('/shop/log', (c) => c.json(stateOf(sessionOf(c))));

  app.post('/shop/flags', async (c) => {
    const { name, value, ...flags } = await inputOf(c);
    const given = name === undefined ? flags : { [String(name)]: value };
    const session = sessionOf(c);
    for (const [key, each] of Object.entries(given)) {
      session.flags[key] = typeof each === 'string' ? each : JSON.stringify(each);
    }
    return done(c);
  });

  app.post('/shop/tracking', async (c) => {
    sessionOf(c).trackingDisabled = String((await inputOf(c)).disabled) === '1';
    return done(c);
  });

  app.post('/shop/sign-in', async (c) => {
    const { mobile } = await inputOf(c);
    const data = customerData.find((each) => each.mobile === mobile);
    if (!data) throw new ContractBreach(`no customer has the number ${String(mobile)}`);
    signIn(sessionOf(c).shopper, data);
    return done(c);
  });

  app.post('/shop/gateway', async (c) => {
    const { gateway } = await inputOf(c);
    sessionOf(c).gateway = GATEWAYS.find((each) => each === gateway);
    return done(c);
  });

  app.post('/shop/pace', async (c) => {
    const { pace, ahead } = await inputOf(c);
    const session = sessionOf(c);
    session.pace = Number(pace ?? session.pace);
    const customers = [...session.shopper.known.values()];
    for (const { order } of customers.flatMap(ordersOf)) setPace(order, session.pace, Number(ahead || 0));
    catchUp(session);
    return done(c);
  });

  app.post('/shop/sold-out', async (c) => {
    const { slots, goods } = await inputOf(c);
    const listed = (text: unknown) => String(text ?? '').split(/\s+/).filter(Boolean);
    sessionOf(c).soldOut = { slots: listed(slots), goods: listed(goods) };
    return done(c);
  });

  app.post('/shop/orders', async (c) => {
    const { minutesAgo = 0 } = await inputOf(c);
    orderForCustomer(sessionOf(c), Number(minutesAgo));
    return done(c);
  });

  app.post('/shop/faults', async (c) => {
    const { path, kind, times, message, status, ms } = await inputOf(c);
    if (!path || !KINDS.includes(String(kind))) throw new ContractBreach('a fault needs a path and a kind');
    sessionOf(c).faults.push({
      path: String(path),
      kind: String(kind) as Fault['kind'],
      times: Number(times ?? 1),
      ...(message !== undefined && { message: String(message) }),
      ...(status !== undefined && { status: Number(status) }),
      ...(ms !== undefined && { ms: Number(ms) }),
    });
    return done(c);
  });

  app.post('/shop/reset', (c) => {
    resetSession(sessionOf(c));
    return done(c);
  });
}
