import type { Page } from 'playwright-core';

const PLACE = JSON.stringify({
  appid: 'k'.repeat(32), country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038',
  gcmid: '', express_store_id: '', geoLat: '', geoLng: '',
});

/** Makes the phone one that has shopped before. */
export async function returning(page: Page): Promise<void> {
  await page.addInitScript((place) => {
    if (localStorage.getItem('app_info')) return;
    localStorage.setItem('app_info', place);
    localStorage.setItem('location_info', place);
  }, PLACE);
}
