import { toDate } from './date-time';
import { cityOf, storesOf } from './delivery-location';
import type { Session } from './session';
import { slotsOf, type Slot } from './slots';
import type { Stores } from './world/places';

/** Maximum number of orders that a customer can have in one scheduled slot. */
const MAX_ORDERS_PER_SLOT = 3;
/** Time for which a slot is still accepted after its cutoff, because the app may still show it. */
const GRACE_PERIOD_MS = 5 * 60_000;

function isFull({ customer }: Session, slot: string): boolean {
  const orders = customer?.purchases.flatMap((purchase) => purchase.orders) ?? [];
  return orders.filter((order) => !order.cancelledAt && order.slot.value === slot).length >= MAX_ORDERS_PER_SLOT;
}

/** Returns whether a slot is for immediate delivery. The cutoff of a scheduled slot is before its start. */
const isImmediate = ({ start, cutoff }: Slot) => cutoff > start;

type SlotsByStore = Record<keyof Stores, Slot[]>;

/** Returns the slots of the stores that deliver to the customer. Leaves out slots that are full or sold out. */
export function availableSlots(session: Session, now = new Date()): SlotsByStore {
  const slots = slotsOf(cityOf(session), storesOf(session), now);
  const available = (list: Slot[]) =>
    list.filter((slot) => !session.soldOut.slots.includes(slot.value) && (isImmediate(slot) || !isFull(session, slot.value)));
  return {
    standard: available(slots.standard),
    express: available(slots.express),
    miniFactory: available(slots.miniFactory),
    klvDaily: available(slots.klvDaily),
  };
}

/** Returns the available slots, and those whose cutoff was less than five minutes ago. */
export function acceptedSlots(session: Session): SlotsByStore {
  const now = availableSlots(session);
  const earlier = availableSlots(session, new Date(Date.now() - GRACE_PERIOD_MS));
  return {
    standard: [...now.standard, ...earlier.standard],
    express: [...now.express, ...earlier.express],
    miniFactory: [...now.miniFactory, ...earlier.miniFactory],
    klvDaily: [...now.klvDaily, ...earlier.klvDaily],
  };
}

const timeOf = ({ name }: Slot) => name.split(' : ')[1]?.replace(' - Express Delivery', '');
/** For KLV Daily, the app shows `time` without `date`, so `time` must include the day. */
const dayAndTimeOf = ({ name }: Slot) => name.replace(' : ', ' ');

const deliveryConfig = (slot: Slot | undefined, timeText = timeOf) =>
  slot && JSON.stringify({ date: toDate(slot.start), time: timeText(slot) });

/** Returns the next deliveries of the express store, the mini factory and KLV Daily to the delivery location. */
export function nextDeliveries(session: Session) {
  const { express, miniFactory, klvDaily } = availableSlots(session);
  return {
    express_config: deliveryConfig(express[0]),
    mini_factory_config: deliveryConfig(miniFactory[0]),
    klv_daily_config: deliveryConfig(klvDaily[0], dayAndTimeOf),
  };
}
