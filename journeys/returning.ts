import type { Page } from 'playwright-core';

const PLACE = JSON.stringify({
  appid: 'k'.repeat(32), country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038',
  gcmid: '', express_store_id: '', geoLat: '', geoLng: '',
});

/** Makes the phone one that has shopped before. */
export async function returning(page: Page, { hasDeliveryArea = true } = {}): Promise<void> {
  await page.addInitScript(
    ({ place, keys }) => {
      if (localStorage.getItem('app_info')) return;
      for (const key of keys) localStorage.setItem(key, place);
    },
    { place: PLACE, keys: hasDeliveryArea ? ['app_info', 'location_info'] : ['app_info'] },
  );
}
