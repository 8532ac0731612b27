import { homeOf } from '../address-book';
import type { AddressData } from '../data/customers';
import { distance, offsetBetween, type Point } from '../world/geometry';
import { CROSS_GAP, inGrid, MAIN_GAP, outOfGrid, settlements } from '../world/streets';
import type { Order } from './purchase';

/** The stage of an order. It is not stored, but calculated from the minutes since the store has started to process the order. */
export type Stage = 'placed' | 'packing' | 'pickedup' | 'arrived' | 'delivered';

const BEGINS = { packing: 1.5, pickedup: 2, arrived: 10, delivered: 11 };
const MINUTE = 60_000;
/** Maximum distance in metres between a map pin and the middle of its locality. The route ignores pins that are farther away. */
const FARTHEST_DOOR = 3000;

export const minutesOf = ({ progress: { minutes, at, pace } }: Order) => minutes + ((Date.now() - at) / MINUTE) * pace;

export const isPlanAlone = ({ lines }: Order) => lines.every((line) => line.virtual);

export function stageOf(order: Order): Stage {
  const minutes = minutesOf(order);
  if (minutes < BEGINS.packing) return 'placed';
  // A membership needs no delivery.
  if (isPlanAlone(order)) return 'delivered';
  if (minutes < BEGINS.pickedup) return 'packing';
  if (minutes < BEGINS.arrived) return 'pickedup';
  return minutes < BEGINS.delivered ? 'arrived' : 'delivered';
}

/** Starts an order. If the customer has selected a slot, the store waits with it, so that the rider arrives when the slot starts. */
export function beginOrder(order: Order, at: number) {
  const untilSlot = ((order.slot.start ?? at) - at) / MINUTE;
  order.progress = { ...order.progress, minutes: Math.min(0, BEGINS.arrived - untilSlot), at };
}
export const isWaiting = (order: Order) => minutesOf(order) < 0;

/**
 * Sets how many times as fast as the clock an order progresses, and moves it forward by `ahead` minutes. If `ahead` is
 * not 0, an order that waits for its slot starts immediately.
 */
export function setPace(order: Order, pace: number, ahead = 0) {
  const minutes = minutesOf(order);
  order.progress = { minutes: ahead ? Math.max(0, minutes) + ahead : minutes, at: Date.now(), pace };
}

export const minutesToGo = (order: Order) => Math.max(0, Math.ceil(BEGINS.arrived - minutesOf(order)));

/** Returns the rider's route from the store to the door, along the streets on the map. */
export function routeTo(address: AddressData): Point[] {
  const { locality } = homeOf(address);
  const home = settlements.find((each) => each.locality === locality);
  if (!home) throw new Error(`${locality.name} is not on the map`);
  const pin = { lat: Number(address.saved?.geo_lat || locality.lat), lng: Number(address.saved?.geo_lng || locality.lng) };
  const door = distance(pin, locality) < FARTHEST_DOOR ? inGrid(home, pin) : { x: 0, y: 0 };
  const street = Math.round(door.y / MAIN_GAP) * MAIN_GAP;
  const hub = { x: 5 * CROSS_GAP, y: 6 * MAIN_GAP };
  return [hub, { x: hub.x, y: street }, { x: door.x, y: street }, door].map((corner) => outOfGrid(home, corner));
}

/** Returns the position and the driving direction of the rider. */
export function riderOf(order: Order): { latitude: number; longitude: number; bearing: number } {
  const { route } = order;
  const legs = route
    .slice(1)
    .map((to, index) => ({ from: route[index] ?? to, to }))
    .filter(({ from, to }) => distance(from, to) > 1);
  const length = legs.reduce((sum, { from, to }) => sum + distance(from, to), 0);
  const share = Math.min(1, Math.max(0, (minutesOf(order) - BEGINS.pickedup) / (BEGINS.arrived - BEGINS.pickedup)));
  let driven = share * length;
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
  throw new Error('a route has two ends');
}
