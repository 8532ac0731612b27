import { nextSlot, phoneTime } from './clock';
import { cityOf, storesOf } from './delivery-place';
import { iconAddress } from './pictures/addresses';
import type { Session } from './session';
import type { Stores } from './world/places';

const NO_STORE = { store_id: -1 };

const quickStore = (id: string, label: string, minutes: number, origin: string) => ({
  store_id: id,
  active: 1,
  date: phoneTime(new Date()).slice(0, 10),
  delivery: `${minutes} mins`,
  slot_window: String(minutes),
  start_time: '0,0',
  end_time: '23:59:59',
  timing: 'Day and night',
  category_label: label,
  category_icon: iconAddress(origin, '⚡'),
  category_cols: 2,
});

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

/** Which stores deliver to the session, and when; the same in every answer that names them. */
export function storeAnswer(session: Session, origin: string) {
  const stores = storesOf(session);
  const { twoModes } = cityOf(session);
  return {
    express_store_id: stores.express ?? '',
    express_store_info: stores.express ? quickStore(stores.express, 'Express', 30, origin) : NO_STORE,
    mini_factory_info: stores.miniFactory ? quickStore(stores.miniFactory, 'In 90 minutes', 90, origin) : NO_STORE,
    minifactory_as_factory: false,
    app_express_config: stores.express && twoModes ? modes(stores, origin) : null,
    klv_daily_store_info: stores.dailyEssentials
      ? {
          active: 1,
          use_standard_slot: 1,
          category_label: 'KLV Daily',
          category_icon: iconAddress(origin, '🥬'),
          category_url_v2: `${origin}/api/catalog/v2/klvd/v2/categories`,
          sort_id: 3,
        }
      : null,
    standard_slot_info: nextSlot(),
    factory_standard_slot_info: null,
  };
}
