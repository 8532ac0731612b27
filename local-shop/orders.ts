import { phoneTime } from './clock';
import type { Customer } from './shopper';
import { distance, offsetBetween, type Point } from './world/geometry';
import { CROSS_GAP, MAIN_GAP, outOfGrid, settlements } from './world/streets';

/** Nothing moves an order but the clock: where it is follows from when it was placed. */
export type Order = { id: string; number: string; placedAt: number; route: Point[]; shippingAddress: string };
export type Stage = 'packing' | 'pickedup' | 'arrived' | 'delivered';

const MINUTE = 60_000;
const PACKED = 2 * MINUTE;
const AT_THE_DOOR = 10 * MINUTE;
const HANDED_OVER = 11 * MINUTE;
const FORGOTTEN = 30 * MINUTE;

let ordersSoFar = 7000;

/** The rider's way from the store, along the streets that the map draws. */
function routeTo({ city, locality }: { city: string; locality: string }): Point[] {
  const home = settlements.find((each) => each.city.name === city && each.locality.name === locality);
  if (!home) throw new Error(`${locality} in ${city} is not on the map`);
  const corners = [{ x: 5 * CROSS_GAP, y: 6 * MAIN_GAP }, { x: 5 * CROSS_GAP, y: 0 }, { x: 0, y: 0 }];
  return corners.map((corner) => outOfGrid(home, corner));
}

/** Sends goods to the customer's first address. */
export function placeOrder(customer: Customer): Order {
  const [address] = customer.addresses;
  if (!address) throw new Error(`${customer.name} has no address`);
  ordersSoFar += 1;
  const order = {
    id: String(ordersSoFar),
    number: String(100_000_000 + ordersSoFar),
    placedAt: Date.now(),
    route: routeTo(address),
    shippingAddress: `${address.flat}, ${address.building}, ${address.locality}`,
  };
  customer.orders.unshift(order);
  return order;
}

export function stageOf({ placedAt }: Order): Stage {
  const age = Date.now() - placedAt;
  if (age < PACKED) return 'packing';
  if (age < AT_THE_DOOR) return 'pickedup';
  return age < HANDED_OVER ? 'arrived' : 'delivered';
}

export const minutesToGo = ({ placedAt }: Order) => Math.max(0, Math.ceil((placedAt + AT_THE_DOOR - Date.now()) / MINUTE));

/** Where the rider is, and which way he drives. */
export function riderOf({ placedAt, route }: Order): { latitude: number; longitude: number; bearing: number } {
  const legs = route.slice(1).map((to, index) => ({ from: route[index] ?? to, to }));
  const length = legs.reduce((sum, { from, to }) => sum + distance(from, to), 0);
  const share = Math.min(1, Math.max(0, (Date.now() - placedAt - PACKED) / (AT_THE_DOOR - PACKED)));
  let driven = share * length;
  for (const { from, to } of legs) {
    const leg = distance(from, to);
    if (driven > leg && to !== route.at(-1)) {
      driven -= leg;
      continue;
    }
    const part = Math.min(1, driven / leg);
    const { x, y } = offsetBetween(from, to);
    const bearing = (Math.atan2(x, -y) * 180) / Math.PI;
    return {
      latitude: from.lat + (to.lat - from.lat) * part,
      longitude: from.lng + (to.lng - from.lng) * part,
      bearing: Math.round((bearing + 360) % 360),
    };
  }
  throw new Error('a route has two ends');
}

/** The list that the app follows: an order stays in it for a while after it came. */
export const activeOrders = ({ orders }: Customer) =>
  orders
    .filter(({ placedAt }) => Date.now() - placedAt < FORGOTTEN)
    .map((order) => {
      const stage = stageOf(order);
      return {
        entity_id: order.id,
        number: order.number,
        status: stage === 'packing' ? 'pending' : 'complete',
        ...(stage === 'delivered' && { delivered: 1 }),
        created_at: phoneTime(new Date(order.placedAt)).replace(' ', 'T'),
        can_show_eta_in_home: true,
      };
    });
