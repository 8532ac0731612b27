import { nextSlot, phoneTime } from './clock';
import { cityOf } from './delivery-place';
import { iconAddress } from './pictures/addresses';
import type { Session } from './session';
import type { Stores } from './world/places';

const NO_STORE = { store_id: -1 };

const quickStore = (id: string, minutes: number, origin: string) => ({
  store_id: id,
  active: 1,
  date: phoneTime(new Date()).slice(0, 10),
  delivery: `${minutes} mins`,
  slot_window: String(minutes),
  start_time: '0,0',
  end_time: '23,59',
  timing: 'Day and night',
  notice_before_min: 15,
  category_label: 'Express',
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
  const { stores, pincodes, twoModes } = cityOf(session);
  const pincode = pincodes.find((each) => each.pincode === session.place?.pincode);
  const quick = !pincode?.standardOnly;
  return {
    express_store_id: quick ? (stores.express ?? '') : '',
    express_store_info: quick && stores.express ? quickStore(stores.express, 30, origin) : NO_STORE,
    mini_factory_info: quick && stores.miniFactory ? quickStore(stores.miniFactory, 90, origin) : NO_STORE,
    minifactory_as_factory: false,
    app_express_config: quick && twoModes ? modes(stores, origin) : null,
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
