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
  ['the selected address', 'office', false, 'office'],
  ['the default address if none is selected', undefined, false, 'home'],
  ['the first address at the delivery location if the selected one is elsewhere', 'parents', false, 'office'],
  ['the selected address elsewhere in the city if the cart contains only a membership plan', 'parents', true, 'parents'],
])('findCheckoutAddress returns %s', (_, selectedId, hasOnlyPlan, expected) => {
  const found = findCheckoutAddress({ addresses, selectedId, location, data, hasOnlyPlan } as never);
  expect(found?.entity_id).toBe(expected);
});
