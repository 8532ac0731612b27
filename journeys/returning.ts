import type { Page } from 'playwright-core';

const PLACES = {
  IN: { city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038' },
  AE: { city: 'Dubai', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' },
  OM: { city: 'Muscat', subcity: 'Muscat', locality: 'Qurum', pincode: '999998' },
};
const placeIn = (country: keyof typeof PLACES, place: object) =>
  JSON.stringify({ appid: 'k'.repeat(32), country, ...PLACES[country], ...place, gcmid: '', express_store_id: '', geoLat: '', geoLng: '' });

/** Makes the phone one that has shopped before. */
export async function returning(
  page: Page,
  { hasDeliveryArea = true, country = 'IN', place = {} }: { hasDeliveryArea?: boolean; country?: keyof typeof PLACES; place?: Partial<typeof PLACES.IN> } = {},
): Promise<void> {
  await page.addInitScript(
    ({ place, keys }) => {
      if (localStorage.getItem('app_info')) return;
      for (const key of keys) localStorage.setItem(key, place);
    },
    { place: placeIn(country, place), keys: hasDeliveryArea ? ['app_info', 'location_info'] : ['app_info'] },
  );
}
