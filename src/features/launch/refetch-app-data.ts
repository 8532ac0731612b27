import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { appDataReadAtom } from '@/state/app-init';
import { getStoreCity, locationInfoReadAtom } from '@/state/location-info';
import { runQuietly } from '@/state/query-client';

import { applyConfiguration } from './apply-configuration';
import { init } from './app-init';
import { switchStoresMutation } from './store-switch';

async function refetchConfiguration(): Promise<void> {
  applyConfiguration(await init(undefined, (stored) => ({ ...stored, city: getStoreCity(stored), express_store_id: '-1' })));
}

let running: Promise<unknown> | undefined;

/**
 * Loads the stores of the delivery location if a checkout may have changed this location. The old stores stay visible until the
 * new ones have loaded. After an error, the next visit to a home tab tries again.
 */
export async function refetchAppData(): Promise<void> {
  if (!appData.isLocationChangedOnCheckout()) return;
  const loadStores = () =>
    store.get(appDataReadAtom)?.reload_app_location_change
      ? refetchConfiguration()
      : runQuietly(switchStoresMutation, store.get(locationInfoReadAtom));
  running ??= to(runWithLoader(loadStores)).finally(() => (running = undefined));
  await running;
}
