import type { Page } from 'playwright-core';

const PLACES = {
  IN: { city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038' },
  AE: { city: 'Dubai', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' },
  OM: { city: 'Muscat', subcity: 'Muscat', locality: 'Qurum', pincode: '999998' },
};
/** Map pins: the exact locations that customers have marked on the map. Without a pin, the home screen asks for one. */
const PINS = {
  IN: { id: 'current_location_123', latitude: '12.9784', longitude: '77.6408' },
  AE: { id: 'current_location_123', latitude: '25.1122', longitude: '55.2000' },
  OM: { id: 'current_location_123', latitude: '23.6139', longitude: '58.4753' },
};
const placeIn = (country: keyof typeof PLACES, place: object) =>
  JSON.stringify({ appid: 'k'.repeat(32), country, gcmid: '', express_store_id: '', geoLat: '', geoLng: '', ...PLACES[country], ...place });

interface ReturningPhone {
  hasDeliveryArea?: boolean;
  hasPin?: boolean;
  country?: keyof typeof PLACES;
  place?: Partial<typeof PLACES.IN & { geoLat: string; geoLng: string }>;
}

/** Returns what the app has stored on a device where it was used before. */
export function storedTexts({ hasDeliveryArea = true, hasPin = true, country = 'IN', place = {} }: ReturningPhone = {}): Record<
  string,
  string
> {
  const app = placeIn(country, place);
  return { app_info: app, ...(hasDeliveryArea && { location_info: app }), selected_address: JSON.stringify(hasPin ? PINS[country] : null) };
}

/** Makes the app start as on a device where it was used before. */
export async function returning(page: Page, phone?: ReturningPhone): Promise<void> {
  await page.addInitScript((texts) => {
    if (!localStorage.getItem('app_info')) for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text);
  }, storedTexts(phone));
}

/** Changes the delivery location to a saved address in Yelahanka. */
export async function moveToParents(page: Page): Promise<void> {
  await page.getByText('Indiranagar').first().click();
  await page.getByText('View More').click();
  await page.getByText('Parents').click();
}
