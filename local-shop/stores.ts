import { availableSlots } from './available-slots';
import { toDate } from './date-time';
import { cityOf, storesOf } from './delivery-location';
import { iconUrl, photoUrl } from './pictures/image-urls';
import type { Session } from './session';
import { EXPRESS_MINUTES, slotRecord, type Slot } from './slots';
import { distance } from './world/geometry';
import type { Stores } from './world/places';

const NO_STORE = { store_id: -1 };
const MINUTES_PER_KILOMETRE = 2;

/** The tile of a store on the home screen. */
const storeTile = (label: string, photo: string, origin: string) => ({
  category_label: label,
  category_icon: photoUrl(origin, photo),
  category_cols: 2,
});

/** Returns a store with immediate delivery. It is always open, so that end-to-end tests work at any time of day. */
const expressStore = (id: string, minutes: number) => ({
  store_id: id,
  active: 1,
  date: toDate(Date.now()),
  delivery: `${minutes} mins`,
  slot_window: String(minutes),
  start_time: '0,0',
  end_time: '23:59:59',
  timing: 'Open 24 hours',
});

/** A mini factory that replaces the main store delivers in slots, not immediately. */
const scheduledMiniFactory = (id: string) => ({ store_id: id, active: 0, date: '', delivery: '' });

/** Returns the estimated delivery time, in cities where it depends on the distance from the centre. */
function estimatedDelivery(session: Session) {
  const city = cityOf(session);
  const localities = city.pincodes.flatMap((pincode) => (pincode.pincode === session.location?.pincode ? pincode.localities : []));
  const locality = localities.find(({ name }) => name === session.location?.locality) ?? localities[0];
  if (!city.dynamicDeliveryTime || !locality) return {};
  const minutes = Math.min(EXPRESS_MINUTES.express, 8 + Math.round((distance(city, locality) / 1000) * MINUTES_PER_KILOMETRE));
  return { slot_eta: minutes, slot_eta_heading: 'Delivery in', slot_eta_text: `${minutes} mins` };
}

/** Returns the day and time of a slot, such as "Tomorrow 6 AM - 7:30 AM", or an empty string without a slot. */
const slotText = (slot: Slot | undefined) => (slot ? `${slot.name.split(' : ')[0]} ${slotRecord(slot)?.slot_string_short}` : '');

/** The switch between scheduled and express delivery on the home screen. */
const deliveryModes = ({ standard, express }: Stores, origin: string) => ({
  active: 1,
  default_express: 0,
  scheduled_label: 'Scheduled',
  scheduled_icon: iconUrl(origin, '📅'),
  express_label: 'Express',
  express_icon: iconUrl(origin, '⚡'),
  scheduled_store_id: [standard],
  express_store_ids: [express],
});

/** Returns which stores deliver to the customer, and when. The responses of init, setCity, setLocation and getStoreConfig contain it. */
export function storeConfig(session: Session, origin: string) {
  const stores = storesOf(session);
  const city = cityOf(session);
  const slots = availableSlots(session);
  const isMiniFactoryAsFactory = Boolean(city.miniFactoryAsFactory && stores.miniFactory);
  const miniFactory = (id: string) => (isMiniFactoryAsFactory ? scheduledMiniFactory(id) : expressStore(id, EXPRESS_MINUTES.miniFactory));
  return {
    express_store_id: stores.express ?? '',
    express_store_info: stores.express
      ? {
          ...expressStore(stores.express, EXPRESS_MINUTES.express),
          ...estimatedDelivery(session),
          ...storeTile('Express', 'chicken-curry-rice', origin),
        }
      : NO_STORE,
    mini_factory_info: stores.miniFactory
      ? { ...miniFactory(stores.miniFactory), ...storeTile('Cut to order', 'goat-curry-cut', origin) }
      : NO_STORE,
    minifactory_as_factory: isMiniFactoryAsFactory,
    combined_express_category:
      stores.express && stores.miniFactory && city.combinedExpressTile ? { active: 1, label: 'Quick delivery' } : null,
    ...(city.dynamicDeliveryTime && { is_enable_dynamic_delivery: 1 }),
    app_express_config: stores.express && city.hasModeSwitch ? deliveryModes(stores, origin) : null,
    klv_daily_store_info: stores.klvDaily
      ? {
          active: 1,
          ...(city.dailyInStandardSlot ? { use_standard_slot: 1 } : { delivery: slotText(slots.klvDaily[0]), slot_name: 'KLV Daily' }),
          category_label: 'KLV Daily',
          category_icon: photoUrl(origin, 'capsicum-mixed'),
          category_url_v2: `${origin}/api/catalog/v2/klvd/v2/categories`,
          sort_id: 3,
        }
      : null,
    standard_slot_info: slotRecord(slots.standard[0]),
    factory_standard_slot_info: isMiniFactoryAsFactory ? slotRecord(slots.miniFactory[0]) : null,
  };
}
