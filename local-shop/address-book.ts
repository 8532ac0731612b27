import { randomInt } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';

import { customerOf } from './customer-record';
import type { AddressData } from './data/customers';
import { cityOf, moveTo, storesOf } from './delivery-place';
import { deliveryPromises } from './open-slots';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from './requests';
import { sessionOf, type Place, type Session, type ShopApp } from './session';
import type { Customer } from './shopper';
import { distance } from './world/geometry';
import { countries, type City, type Country } from './world/places';

const OK = { status: 'success' };
/** Distance in metres up to which an address counts as the location of the device. */
const AT_HOME = 300;
const MOBILE: Record<string, RegExp> = { IN: /^[6-9]\d{9}$/, AE: /^5\d{8}$/, OM: /^[79]\d{7}$/ };

/** Returns the country, city, pincode and locality of an address. If its whole pincode is served, the address may name any locality. */
function settlementOf({ city: name, locality, saved }: AddressData) {
  for (const country of countries) {
    const city = country.cities.find((each) => each.name === name || each.aliases.includes(name));
    const pincode =
      city?.pincodes.find(({ localities }) => localities.some((each) => each.name === locality)) ??
      city?.pincodes.find((each) => each.wholeServed && each.pincode === saved?.postcode);
    const found = pincode?.localities.find((each) => each.name === locality) ?? pincode?.localities[0];
    if (city && pincode && found) return { country, city, pincode, locality: found };
  }
  return undefined;
}

export function homeOf(address: AddressData) {
  const settlement = settlementOf(address);
  if (!settlement) throw new Error(`${address.locality} in ${address.city} is not on the map`);
  return settlement;
}

/** Returns an address in the format of the API. Unless `saved` contains coordinates, the map pin is in the middle of the locality. */
export function addressRecord({ name, mobile, email }: Customer, address: AddressData, isDefault = false) {
  const { country, city, pincode, locality } = homeOf(address);
  return {
    ...(isDefault && { '@attributes': { default: '1' } }),
    entity_id: address.id,
    address_label: address.label,
    firstname: name,
    telephone: mobile,
    email,
    flat_no: address.flat,
    block_name: '',
    street1: address.building,
    street2: locality.road,
    street3: `Near ${locality.landmark}`,
    street4: address.locality,
    city: city.name,
    postcode: pincode.pincode,
    country: country.area,
    country_id: country.code,
    region: '',
    geo_lat: String(locality.lat),
    geo_lng: String(locality.lng),
    ...address.saved,
  };
}

const recordsOf = (customer: Customer, countryCode: string) =>
  customer.addresses
    .map((address, index) => addressRecord(customer, address, index === 0))
    .filter((each) => !countryCode || each.country_id === countryCode);

const BILLING = [
  'dummy=param',
  'billing[city]',
  'billing[country]',
  'billing[country_id]',
  'billing[firstname]',
  'billing[postcode]',
  'billing[flat_no]',
  'billing[block_name]',
  'billing[street1]',
  'billing[street2]',
  'billing[street4]',
  'billing[telephone]',
  'billing[mobile]',
  'billing[address_label]',
  'billing[default]=true|false',
  'billing[same_as_billing]=1',
  'billing[new_address]=true|false',
  'billing[save_in_address_book]=0|1',
  'billing[old_address_save]=0|1',
  'billing[street][0]',
  'billing[street][1]',
  'billing[street3]',
  'billing[street][2]',
  'billing[street][3]',
  'billing[billing_address_id]',
  'billing[geo_lat]',
  'billing[geo_lng]',
] as const;

const BILLED = [
  'city',
  'country_id',
  'firstname',
  'postcode',
  'flat_no',
  'block_name',
  'street1',
  'street2',
  'street3',
  'street4',
  'telephone',
  'address_label',
  'geo_lat',
  'geo_lng',
  'email',
] as const;
type Billing = Record<(typeof BILLED)[number], string>;

const billingOf = (form: Record<string, string>) =>
  Object.fromEntries(BILLED.map((name) => [name, form[`billing[${name}]`] ?? ''])) as Billing;

/** Fields of the form that must repeat the value of another field. */
const AGAIN = { mobile: 'telephone', 'street][0': 'street1', 'street][1': 'street2', 'street][2': 'street3', 'street][3': 'street4' };

function checkAgreement(form: Record<string, string>) {
  for (const [again, name] of Object.entries(AGAIN)) {
    if (form[`billing[${again}]`] !== form[`billing[${name}]`]) throw new InvalidRequest(`billing[${again}] differs from billing[${name}]`);
  }
  const { billing_address_id: id } = form;
  if (Boolean(id) === (form['billing[new_address]'] === 'true'))
    throw new InvalidRequest('only an address that is not new has a billing_address_id');
  if (id && form['billing[billing_address_id]'] !== id) throw new InvalidRequest('two ids for one address');
}

/** Rejects an address that is incomplete, has an invalid mobile number, or is outside the delivery area. */
function checkAddress(billing: Billing): { country: Country; city: City } {
  const { city, street4, postcode, country_id: countryId, telephone, firstname, flat_no: flat, street1 } = billing;
  const found = settlementOf({ id: '', label: '', flat, building: street1, city, locality: street4, saved: billing });
  if (!found || found.country.code !== countryId || found.pincode.pincode !== postcode)
    throw new ErrorResponse('Locality not found. Please select it from the list');
  if (!found.pincode.served) throw new ErrorResponse('We do not deliver to this address yet');
  if (!firstname.trim()) throw new ErrorResponse('Please enter the name of the recipient');
  if (!flat.trim() && !street1.trim()) throw new ErrorResponse('Please enter your flat number or building name');
  if (!MOBILE[countryId]?.test(telephone)) throw new ErrorResponse('Please enter a valid mobile number');
  return found;
}

function saveAddress(customer: Customer, form: Record<string, string>): AddressData {
  const billing = billingOf(form);
  const id = form.billing_address_id ?? '';
  const known = customer.addresses.find((address) => address.id === id);
  if (id && !known) throw new ErrorResponse('This address has been deleted');
  if (known && form['billing[old_address_save]'] !== '1') return known;

  const { city } = checkAddress(billing);
  const address: AddressData = {
    id: id || String(randomInt(10_000, 1_000_000)),
    label: billing.address_label,
    city: city.name,
    locality: billing.street4,
    flat: billing.flat_no,
    building: billing.street1,
    saved: { ...billing, city: city.name },
  };
  const others = customer.addresses.filter((each) => each.id !== id);
  const isFirst = form['billing[default]'] === 'true' || customer.addresses[0]?.id === id;
  customer.addresses = isFirst ? [address, ...others] : [...others.slice(0, 1), address, ...others.slice(1)];
  if (!customer.name) Object.assign(customer, { name: billing.firstname, email: customer.email || billing.email });
  return address;
}

function pin(address: AddressData, { lat, lng }: { lat: string; lng: string }) {
  address.saved = { ...address.saved, geo_lat: lat, geo_lng: lng };
}

/** Returns the location of an address in the format of the init request. */
function placeOf(address: AddressData): Place {
  const { country, city, pincode } = homeOf(address);
  const isIndia = country.code === 'IN';
  return {
    city: isIndia ? city.name : country.mainCity,
    subcity: isIndia ? '' : city.name,
    locality: address.locality,
    pincode: pincode.pincode,
  };
}

/** Makes an address the delivery location, which determines the stores and their slots. */
function deliverTo(session: Session, address: AddressData) {
  if (homeOf(address).country.code !== session.country) throw new ErrorResponse('Please change your country and try again');
  moveTo(session, placeOf(address));
  session.shopper.checkout.address = address.id;
}

/** Returns whether the same stores deliver to an address as to the current delivery location. */
export const isWithinReach = (session: Session, address: AddressData) =>
  homeOf(address).country.code === session.country &&
  isDeepStrictEqual(storesOf(session), storesOf({ ...session, place: placeOf(address) }));

export function addressRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/address', (c) => {
    const { countryCode, latlng } = queryOf(c, ['no_app_code=true', 'countryCode'], ['with_vosk=true', 'latlng']);
    const item = recordsOf(customerOf(c), countryCode);
    const [lat = Number.NaN, lng = Number.NaN] = latlng.split(',').map(Number);
    const { address } = sessionOf(c).shopper.checkout;
    const current = latlng
      ? item.find(({ geo_lat, geo_lng }) => geo_lat && distance({ lat, lng }, { lat: Number(geo_lat), lng: Number(geo_lng) }) < AT_HOME)
      : (item.find(({ entity_id: id }) => id === address) ?? item[0]);
    return c.json({ ...(item.length && { item }), ...(current && { current_address_id: current.entity_id }) });
  });

  app.post('/xmlconnect/customer/deleteAddress', async (c) => {
    const { addressid } = await formOf(c, ['addressid']);
    const customer = customerOf(c);
    const { checkout } = sessionOf(c).shopper;
    if (!customer.addresses.some(({ id }) => id === addressid)) throw new ErrorResponse('This address has been deleted');
    customer.addresses = customer.addresses.filter(({ id }) => id !== addressid);
    if (checkout.address === addressid) checkout.address = undefined;
    return c.json(OK);
  });

  app.get('/xmlconnect/checkout', (c) => {
    queryOf(c, [], ['with_vosk=true']);
    const item = recordsOf(customerOf(c), sessionOf(c).country);
    return c.json(item.length ? { item } : {});
  });

  app.post('/xmlconnect/checkout/saveBillingAddress', async (c) => {
    const { is_geolocation_correction: isPinned } = queryOf(c, ['v=2'], ['use_dynamic_eta=1', 'is_geolocation_correction=1']);
    const form = await formOf(c, BILLING, ['billing_address_id', 'billing[email]']);
    checkAgreement(form);
    const session = sessionOf(c);
    const address = saveAddress(customerOf(c), form);
    if (isPinned) pin(address, { lat: form['billing[geo_lat]'], lng: form['billing[geo_lng]'] });
    deliverTo(session, address);
    const { express, miniFactory } = storesOf(session);
    return c.json({
      status: 'success',
      address_id: address.id,
      express_store_id: express ?? '-1',
      mini_factory_id: miniFactory ?? '-1',
      ...deliveryPromises(session),
      capture_location_force: form['billing[geo_lat]'] ? '0' : '1',
      is_enable_dynamic_delivery: cityOf(session).etaByPosition ? '1' : '0',
      vosk_available_flag: express || miniFactory ? '1' : '0',
    });
  });

  app.post('/xmlconnect/checkout/saveAddressLatLong', async (c) => {
    const { geo_lat: lat, geo_lng: lng, billing_address_id: id } = await formOf(c, ['geo_lat', 'geo_lng', 'billing_address_id']);
    if (![lat, lng].every((degrees) => /^-?\d+(\.\d+)?$/.test(degrees)))
      throw new InvalidRequest(`no place on the map: "${lat}", "${lng}"`);
    const address = customerOf(c).addresses.find((each) => each.id === id);
    if (!address) throw new ErrorResponse('This address has been deleted');
    pin(address, { lat, lng });
    return c.json(OK);
  });
}
