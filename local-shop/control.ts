import { controlPage, FAULTS, NEWCOMER } from './control-page';
import { customerData, newCustomer } from './data/customers';
import { ledgerOf } from './ledger';
import { ordersOf } from './orders/list';
import { setPace } from './orders/progress';
import { orderForCustomer } from './orders/samples';
import { catchUp } from './payments/settle';
import { GATEWAYS } from './payments/payment';
import { InvalidRequest } from './requests';
import { resetSession, sessionOf, type Fault, type Session, type ShopApp, type ShopContext } from './session';
import { signIn } from './shopper';

/** Returns the remote configuration: the default, and the flags set by a person or a journey. */
const flagsOf = (session: Session) => ({ geo_location_onboarding: '{"active":1,"variant":"1"}', ...session.flags });

const newcomer = { id: '90001', name: 'Nila Rao', email: '', mobile: '9000000007' };

/** Reads the input of a request. Journeys send JSON, the control page sends a form. */
async function inputOf(c: ShopContext): Promise<Record<string, unknown>> {
  if (c.req.header('content-type')?.startsWith('application/json')) return c.req.json();
  return c.req.parseBody({ all: true });
}

/** Returns the session state to a journey, and sends a person back to the control page. */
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

/** Returns a list of strings from a single value, a list or nothing. */
const listed = (value: unknown) => [value ?? []].flat().map(String).filter(Boolean);

/** The control page, and the requests with which a person or a journey controls the session. */
export function controlRoutes(app: ShopApp) {
  app.get('/remote-config', (c) => c.json(flagsOf(sessionOf(c))));

  app.get('/shop', (c) => c.html(controlPage(sessionOf(c), flagsOf(sessionOf(c)))));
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
    const { shopper, country } = sessionOf(c);
    const data = customerData.find((each) => each.mobile === mobile);
    if (data) signIn(shopper, data);
    else if (mobile === NEWCOMER) signIn(shopper, { ...newCustomer, ...newcomer, country }, true);
    else throw new InvalidRequest(`no customer has the number ${String(mobile)}`);
    return done(c);
  });

  app.post('/shop/gateway', async (c) => {
    const { gateway } = await inputOf(c);
    const known = GATEWAYS.find((each) => each === gateway);
    if (gateway && !known) throw new InvalidRequest(`no gateway "${String(gateway)}"`);
    sessionOf(c).gateway = known;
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
    if (!path || !FAULTS.includes(String(kind))) throw new InvalidRequest('a fault needs a path and a kind');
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
