import { localityOf } from '../address-book';
import type { AddressData } from '../data/customers';
import { distance, offsetBetween, type Point } from '../world/geometry';
import { CROSS_GAP, fromGrid, MAIN_GAP, toGrid } from '../world/streets';
import type { Order } from './purchase';

/** The stage of an order. It is not stored: `stageOf()` calculates it from `minutesOf()`. */
export type Stage = 'placed' | 'packing' | 'pickedup' | 'arrived' | 'delivered';

/** Each stage starts when the order has been in progress for this number of minutes. */
const STAGE_START = { packing: 1.5, pickedup: 2, arrived: 10, delivered: 11 };
const MINUTE = 60_000;
/** Maximum distance in metres between a map pin and the middle of its locality. The route ignores pins that are farther away. */
const MAX_PIN_DISTANCE = 3000;

/** Returns for how many minutes an order has been in progress. The number is negative while the order waits for its slot. */
export const minutesOf = ({ progress: { minutes, at, pace } }: Order) => minutes + ((Date.now() - at) / MINUTE) * pace;

export const isPlanOnly = ({ items }: Order) => items.every((item) => item.virtual);

export function stageOf(order: Order): Stage {
  const minutes = minutesOf(order);
  if (minutes < STAGE_START.packing) return 'placed';
  // A membership needs no delivery.
  if (isPlanOnly(order)) return 'delivered';
  if (minutes < STAGE_START.pickedup) return 'packing';
  if (minutes < STAGE_START.arrived) return 'pickedup';
  return minutes < STAGE_START.delivered ? 'arrived' : 'delivered';
}

/**
 * Starts the simulated packing and delivery of an order. An order with a later slot waits first, so that the rider arrives
 * when the slot starts.
 */
export function startOrder(order: Order, at: number) {
  const untilSlot = ((order.slot.start ?? at) - at) / MINUTE;
  order.progress = { ...order.progress, minutes: Math.min(0, STAGE_START.arrived - untilSlot), at };
}
/** True while the order waits for its slot. */
export const isWaiting = (order: Order) => minutesOf(order) < 0;

/**
 * Sets the speed at which an order progresses (1 is real time), and moves the order forward by `ahead` minutes. If `ahead` is
 * not 0, an order that waits for its slot starts immediately.
 */
export function setPace(order: Order, pace: number, ahead = 0) {
  const minutes = minutesOf(order);
  order.progress = { minutes: ahead ? Math.max(0, minutes) + ahead : minutes, at: Date.now(), pace };
}

export const minutesToArrival = (order: Order) => Math.max(0, Math.ceil(STAGE_START.arrived - minutesOf(order)));

/** Returns the rider's route from the store to the door, along the streets of the locality in the address. */
export function routeTo(address: AddressData): Point[] {
  const locality = localityOf(address);
  const pin = { lat: Number(address.enteredFields?.geo_lat || locality.lat), lng: Number(address.enteredFields?.geo_lng || locality.lng) };
  const door = distance(pin, locality) < MAX_PIN_DISTANCE ? toGrid(locality, pin) : { x: 0, y: 0 };
  const street = Math.round(door.y / MAIN_GAP) * MAIN_GAP;
  const store = { x: 5 * CROSS_GAP, y: 6 * MAIN_GAP };
  return [store, { x: store.x, y: street }, { x: door.x, y: street }, door].map((corner) => fromGrid(locality, corner));
}

/** Returns the position and the driving direction of the rider. */
export function riderPosition(order: Order): { latitude: number; longitude: number; bearing: number } {
  const { route } = order;
  const legs = route
    .slice(1)
    .map((to, index) => ({ from: route[index] ?? to, to }))
    .filter(({ from, to }) => distance(from, to) > 1);
  const routeLength = legs.reduce((sum, { from, to }) => sum + distance(from, to), 0);
  const share = Math.min(1, Math.max(0, (minutesOf(order) - STAGE_START.pickedup) / (STAGE_START.arrived - STAGE_START.pickedup)));
  let driven = share * routeLength;
  for (const { from, to } of legs) {
    const leg = distance(from, to);
    if (driven > leg && to !== legs.at(-1)?.to) {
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
  throw new Error('A route needs at least two points');
}
