/** @jest-environment node */
import { init, testClient } from './test-client';

/**
 * The fields that each test adds to the init request. Bengaluru adds none, so its case relies on
 * the default place.
 */
const PLACES = {
  Bengaluru: {},
  Mumbai: { city: 'Mumbai', pincode: '400050', locality: 'Bandra West' },
  Chennai: { city: 'Chennai', pincode: '600020', locality: 'Adyar' },
  Hyderabad: { city: 'Hyderabad', pincode: '500034', locality: 'Banjara Hills' },
  Dubai: { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' },
  Seeb: { country: 'OM', city: 'Oman', subcity: 'Seeb', pincode: '999998', locality: 'Al Hail' },
};
/**
 * An active mini factory is one with immediate delivery, because one that replaces the main store
 * has active: 0. The pattern accepts "Today" and "Tomorrow", since the first open slot depends on
 * the time at which the tests run.
 */
const ALL_FOUR = {
  store_id: expect.any(String),
  express_store_info: { active: 1 },
  mini_factory_info: { active: 1 },
  klv_daily_store_info: { delivery: expect.stringMatching(/^To/) },
};

/** Each of these cities has a different combination of stores and delivery rules. */
it.each<[keyof typeof PLACES, object]>([
  ['Bengaluru', { ...ALL_FOUR, combined_express_category: null, app_express_config: null }],
  ['Dubai', { ...ALL_FOUR, combined_express_category: { active: 1 } }],
  ['Mumbai', { app_express_config: { express_store_ids: ['22'] }, klv_daily_store_info: { use_standard_slot: 1 } }],
  ['Chennai', { is_enable_dynamic_delivery: 1, express_store_info: { slot_eta: expect.any(Number) }, mini_factory_info: { store_id: -1 } }],
  [
    'Hyderabad',
    {
      minifactory_as_factory: true,
      mini_factory_info: { store_id: '34', active: 0 },
      factory_standard_slot_info: { slot_string: expect.any(String) },
    },
  ],
  ['Seeb', { minifactory_as_factory: true, klv_daily_store_info: null }],
])('returns the stores of %s', async (city, expected) => {
  // Compares only the listed fields, so each row names just what sets its city apart. Each row
  // also has its own client.
  expect(await init(testClient(), PLACES[city])).toMatchObject(expected);
});

it('a mini factory that replaces the main store has the same products', async () => {
  // Keeps the order of the response, so the comparison below also fails if the same products are
  // sorted differently.
  const productsAt = async (store: string) => {
    const { data } = await testClient().get('/api/catalog/v2/products', { store_id: store });
    return data.map((product: { entity_id: string }) => product.entity_id);
  };
  const products = await productsAt('34');
  // Without this check, two empty lists would count as equal and the test would pass.
  expect(products.length).toBeGreaterThan(8);
  expect(products).toEqual(await productsAt('4'));
});
