import { phoneTime } from './clock';
import { cityOf, storesOf } from './delivery-place';
import { productPictureAddress, iconAddress } from './pictures/addresses';
import { openSlots } from './open-slots';
import type { Session } from './session';
import { QUICK_MINUTES, slotRecord, type Slot } from './slots';
import { distance } from './world/geometry';
import type { Stores } from './world/places';

const NO_STORE = { store_id: -1 };

const storeTile = (label: string, picture: string, origin: string) => ({
  category_label: label,
  category_icon: productPictureAddress(origin, picture),
  category_cols: 2,
});

/** Returns a store with immediate delivery. It is always open, so that journeys work at any time of day. */
const quickStore = (id: string, minutes: number) => ({
  store_id: id,
  active: 1,
  date: phoneTime(new Date()).slice(0, 10),
  delivery: `${minutes} mins`,
  slot_window: String(minutes),
  start_time: '0,0',
  end_time: '23:59:59',
  timing: 'Day and night',
});

/** A mini factory that replaces the main store delivers in slots, not immediately. */
const standInStore = (id: string) => ({ store_id: id, active: 0, date: '', delivery: '' });

const MINUTES_PER_KILOMETRE = 2;

/** Returns the estimated delivery time, in cities where it depends on the distance from the centre. */
function estimate(session: Session) {
  const city = cityOf(session);
  const localities = city.pincodes.flatMap((pincode) => (pincode.pincode === session.place?.pincode ? pincode.localities : []));
  const home = localities.find(({ name }) => name === session.place?.locality) ?? localities[0];
  if (!city.etaByPosition || !home) return {};
  const minutes = Math.min(QUICK_MINUTES.express, 8 + Math.round((distance(city, home) / 1000) * MINUTES_PER_KILOMETRE));
  return { slot_eta: minutes, slot_eta_heading: 'Delivery in', slot_eta_text: `${minutes} mins` };
}

/** Returns the day and time of a slot, such as "Tomorrow 6 AM - 7:30 AM", or an empty string without a slot. */
const promise = (slot: Slot | undefined) => (slot ? `${slot.name.split(' : ')[0]} ${slotRecord(slot)?.slot_string_short}` : '');

const modes = ({ standard, express }: Stores, origin: string) => ({
  active: 1,
  default_express: 0,
  scheduled_label: 'Scheduled',
  scheduled_icon: iconAddress(origin, '📅'),
  express_label: 'Express',
  express_icon: iconAddress(origin, '⚡'),
  scheduled_store_id: [standard],
  express_store_ids: [express],
});

/** Returns which stores deliver to the session, and when. The responses of init, setCity, setLocation and getStoreConfig contain it. */
export function storeAnswer(session: Session, origin: string) {
  const stores = storesOf(session);
  const city = cityOf(session);
  const slots = openSlots(session);
  const [nextDaily] = slots.dailyEssentials;
  const standsIn = Boolean(city.miniFactoryStandsIn && stores.miniFactory);
  const miniFactory = (id: string) => (standsIn ? standInStore(id) : quickStore(id, QUICK_MINUTES.miniFactory));
  return {
    express_store_id: stores.express ?? '',
    express_store_info: stores.express
      ? {
          ...quickStore(stores.express, QUICK_MINUTES.express),
          ...estimate(session),
          ...storeTile('Express', 'chicken-curry-rice', origin),
        }
      : NO_STORE,
    mini_factory_info: stores.miniFactory
      ? { ...miniFactory(stores.miniFactory), ...storeTile('Cut to order', 'goat-curry-cut', origin) }
      : NO_STORE,
    minifactory_as_factory: standsIn,
    combined_express_category: stores.express && stores.miniFactory && city.oneQuickTile ? { active: 1, label: 'Quick delivery' } : null,
    ...(city.etaByPosition && { is_enable_dynamic_delivery: 1 }),
    app_express_config: stores.express && city.twoModes ? modes(stores, origin) : null,
    klv_daily_store_info: stores.dailyEssentials
      ? {
          active: 1,
          ...(city.dailyInStandardSlot ? { use_standard_slot: 1 } : { delivery: promise(nextDaily), slot_name: 'KLV Daily' }),
          category_label: 'KLV Daily',
          category_icon: productPictureAddress(origin, 'capsicum-mixed'),
          category_url_v2: `${origin}/api/catalog/v2/klvd/v2/categories`,
          sort_id: 3,
        }
      : null,
    standard_slot_info: slotRecord(slots.standard[0]),
    factory_standard_slot_info: standsIn ? slotRecord(slots.miniFactory[0]) : null,
  };
}
