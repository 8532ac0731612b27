import { findCheckoutAddress } from './find-checkout-address';

const address = (entity_id: string, street4: string, postcode: string, more: object = {}) => ({
  entity_id,
  street4,
  postcode,
  city: 'Bengaluru',
  ...more,
});
const addresses = [
  address('parents', 'HSR Layout', '560102'),
  address('office', 'Indiranagar', '560038'),
  address('home', 'Indiranagar', '560038', { default: true }),
];
const data = { country: 'IN', city: 'Bengaluru', locality_info: { 560038: ['Indiranagar'], 560102: ['HSR Layout'] } };
const location = { country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038' };

test.each([
  ['the chosen one', 'office', false, 'office'],
  ['the usual one when none was chosen', undefined, false, 'home'],
  ['the first at the delivery place when the chosen one is elsewhere', 'parents', false, 'office'],
  ['the chosen one wherever it is, for a plan alone', 'parents', true, 'parents'],
])('findCheckoutAddress picks %s', (_, selectedId, hasOnlyPlan, expected) => {
  const found = findCheckoutAddress({ addresses, selectedId, location, data, hasOnlyPlan } as never);
  expect(found?.entity_id).toBe(expected);
});
