import { controlPage, FAULT_KINDS, NEW_CUSTOMER } from './control-page';
import { signIn } from './customer-session';
import { customerData, newCustomer } from './data/customers';
import { ledgerOf } from './ledger';
import { ordersOf } from './orders/list';
import { setPace } from './orders/progress';
import { createSampleOrder } from './orders/samples';
import { GATEWAYS } from './payments/payment';
import { applyPendingChanges } from './payments/settle';
import { InvalidRequest } from './requests';
import { resetSession, sessionOf, type Fault, type Session, type ShopApp, type ShopContext } from './session';

/** Returns the Remote Config values: a default flag, and the flags that were set on the control page or by an end-to-end test. */
const flagsOf = (session: Session) => ({ geo_location_onboarding: '{"active":1,"variant":"1"}', ...session.flags });

const sampleNewCustomer = { ...newCustomer, id: '90001', name: 'Nila Rao', email: '', mobile: '9000000007' };

const isJson = (c: ShopContext) => Boolean(c.req.header('content-type')?.startsWith('application/json'));

/** Reads the body of a request. End-to-end tests send JSON, the control page sends a form. */
const inputOf = async (c: ShopContext): Promise<Record<string, unknown>> => (isJson(c) ? c.req.json() : c.req.parseBody({ all: true }));

/** Returns the session state to an end-to-end test, or redirects the browser back to the control page. */
const respond = (c: ShopContext) => (isJson(c) ? c.json(stateOf(sessionOf(c))) : c.redirect('/shop'));

const stateOf = ({ country, location, trackingDisabled, flags, faults, customer, otp, cart, rejectedRequests, events }: Session) => ({
  country,
  location,
  trackingDisabled,
  flags,
  faults,
  customer: customer?.name,
  code: otp,
  cart,
  rejectedRequests,
  events,
});

/** Converts a list, a single value or `undefined` to a list of strings. */
const toList = (value: unknown) => [value ?? []].flat().map(String).filter(Boolean);

/** The control page, and the requests with which this page and end-to-end tests control the session. */
export function controlRoutes(app: ShopApp) {
  app.get('/remote-config', (c) => c.json(flagsOf(sessionOf(c))));

  app.get('/shop', (c) => c.html(controlPage(sessionOf(c), flagsOf(sessionOf(c)))));
  app.get('/shop/ledger', (c) => c.json(ledgerOf(sessionOf(c))));
  app.get('/shop/log', (c) => c.json(stateOf(sessionOf(c))));

  app.post('/shop/flags', async (c) => {
    const { name, value, ...flags } = await inputOf(c);
    // The control page sends a single flag as `name` and `value`.
    const changes = name === undefined ? flags : { [String(name)]: value };
    const session = sessionOf(c);
    for (const [flag, content] of Object.entries(changes)) {
      session.flags[flag] = typeof content === 'string' ? content : JSON.stringify(content);
    }
    return respond(c);
  });

  app.post('/shop/tracking', async (c) => {
    sessionOf(c).trackingDisabled = String((await inputOf(c)).disabled) === '1';
    return respond(c);
  });

  app.post('/shop/sign-in', async (c) => {
    const { mobile } = await inputOf(c);
    const session = sessionOf(c);
    const data = customerData.find((each) => each.mobile === mobile);
    if (data) signIn(session, data);
    else if (mobile === NEW_CUSTOMER) signIn(session, { ...sampleNewCustomer, country: session.country }, true);
    else throw new InvalidRequest(`no sample customer has the number "${String(mobile)}"`);
    return respond(c);
  });

  app.post('/shop/gateway', async (c) => {
    const { gateway: name } = await inputOf(c);
    const gateway = GATEWAYS.find((each) => each === name);
    if (name && !gateway) throw new InvalidRequest(`unknown gateway "${String(name)}"`);
    sessionOf(c).gateway = gateway;
    return respond(c);
  });

  app.post('/shop/pace', async (c) => {
    const { pace, ahead } = await inputOf(c);
    const session = sessionOf(c);
    session.pace = Number(pace ?? session.pace);
    const customers = [...session.knownCustomers.values()];
    for (const { order } of customers.flatMap(ordersOf)) setPace(order, session.pace, Number(ahead || 0));
    applyPendingChanges(session);
    return respond(c);
  });

  app.post('/shop/sold-out', async (c) => {
    const { slots, products } = await inputOf(c);
    sessionOf(c).soldOut = { slots: toList(slots), products: toList(products) };
    return respond(c);
  });

  app.post('/shop/orders', async (c) => {
    const { minutesAgo = 0 } = await inputOf(c);
    createSampleOrder(sessionOf(c), Number(minutesAgo));
    return respond(c);
  });

  app.post('/shop/faults', async (c) => {
    const { path, kind: name, times, message, status, ms } = await inputOf(c);
    const kind = FAULT_KINDS.find((each) => each === name);
    if (!path || !kind) throw new InvalidRequest('a fault needs a path and a known kind');
    const fault: Fault = {
      path: String(path),
      kind,
      times: Number(times ?? 1),
      ...(message !== undefined && { message: String(message) }),
      ...(status !== undefined && { status: Number(status) }),
      ...(ms !== undefined && { ms: Number(ms) }),
    };
    sessionOf(c).faults.push(fault);
    return respond(c);
  });

  app.post('/shop/reset', (c) => {
    resetSession(sessionOf(c));
    return respond(c);
  });
}
