import type { Page } from 'playwright-core';

const LOCATIONS = {
  IN: { city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038' },
  AE: { city: 'Dubai', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' },
  OM: { city: 'Muscat', subcity: 'Muscat', locality: 'Qurum', pincode: '999998' },
};
/** Map pins: the exact delivery locations. Without a stored pin, the home screen may open the address modal. */
const PINS = {
  IN: { id: 'current_location_123', latitude: '12.9784', longitude: '77.6408' },
  AE: { id: 'current_location_123', latitude: '25.1122', longitude: '55.2000' },
  OM: { id: 'current_location_123', latitude: '23.6139', longitude: '58.4753' },
};

interface StoredData {
  /** False if the app has to ask for the delivery location. */
  hasLocation?: boolean;
  hasPin?: boolean;
  country?: keyof typeof LOCATIONS;
  /** Replaces fields of the default delivery location of the country. */
  location?: Partial<typeof LOCATIONS.IN & { geoLat: string; geoLng: string }>;
}

/** Returns the key-value storage of a device on which the app was used before. */
export function storageOfReturningCustomer({ hasLocation = true, hasPin = true, country = 'IN', location = {} }: StoredData = {}): Record<
  string,
  string
> {
  const appInfo = JSON.stringify({
    appid: 'k'.repeat(32),
    country,
    gcmid: '',
    express_store_id: '',
    geoLat: '',
    geoLng: '',
    ...LOCATIONS[country],
    ...location,
  });
  return {
    app_info: appInfo,
    ...(hasLocation && { location_info: appInfo }),
    selected_address: JSON.stringify(hasPin ? PINS[country] : null),
  };
}

/** Makes the app start as on a device on which it was used before. */
export async function setUpReturningCustomer(page: Page, data?: StoredData): Promise<void> {
  await page.addInitScript((values) => {
    if (!localStorage.getItem('app_info')) for (const [key, value] of Object.entries(values)) localStorage.setItem(key, value);
  }, storageOfReturningCustomer(data));
}
