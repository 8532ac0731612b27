import { phoneTime } from './clock';
import { cityOf, storesOf } from './delivery-place';
import type { Session } from './session';
import { slotsOf, type Slot } from './slots';

/** Maximum number of orders that a customer can place for one slot. */
const PLACES = 3;

function isTaken({ shopper: { customer } }: Session, slot: string): boolean {
  const orders = customer?.purchases.flatMap((purchase) => purchase.orders) ?? [];
  return orders.filter((order) => !order.cancelledAt && order.slot.value === slot).length >= PLACES;
}

/** True if a slot is for immediate delivery, which has no fixed time. */
const isAtOnce = ({ start, cutoff }: Slot) => cutoff > start;

/** Returns the slots that are still available at the stores for the delivery location. */
export function openSlots(session: Session, now = new Date()) {
  const slots = slotsOf(cityOf(session), storesOf(session), now);
  const open = (list: Slot[]) =>
    list.filter((slot) => !session.soldOut.slots.includes(slot.value) && (isAtOnce(slot) || !isTaken(session, slot.value)));
  return {
    standard: open(slots.standard),
    express: open(slots.express),
    miniFactory: open(slots.miniFactory),
    dailyEssentials: open(slots.dailyEssentials),
  };
}

const HELD_MS = 5 * 60_000;

/** Returns the available slots, and those that were available five minutes ago, because the app may still show them. */
export function heldSlots(session: Session): ReturnType<typeof openSlots> {
  const now = openSlots(session);
  const before = openSlots(session, new Date(Date.now() - HELD_MS));
  return {
    standard: [...now.standard, ...before.standard],
    express: [...now.express, ...before.express],
    miniFactory: [...now.miniFactory, ...before.miniFactory],
    dailyEssentials: [...now.dailyEssentials, ...before.dailyEssentials],
  };
}

const timeOf = ({ name }: Slot) => name.split(' : ')[1]?.replace(' - Express Delivery', '');
/** For the daily store, the app shows `time` without `date`, so this text includes the day. */
const dayAndTimeOf = ({ name }: Slot) => name.replace(' : ', ' ');

const promise = (slot: Slot | undefined, time = timeOf) =>
  slot && JSON.stringify({ date: phoneTime(slot.start).slice(0, 10), time: time(slot) });

/** Returns the next deliveries of the express store, the mini factory and the daily store to the saved address. */
export function deliveryPromises(session: Session) {
  const { express, miniFactory, dailyEssentials } = openSlots(session);
  return {
    express_config: promise(express[0]),
    mini_factory_config: promise(miniFactory[0]),
    klv_daily_config: promise(dailyEssentials[0], dayAndTimeOf),
  };
}
