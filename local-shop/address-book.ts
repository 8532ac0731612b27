import { randomInt } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';

import { nextDeliveries } from './available-slots';
import { customerOf } from './customer-record';
import type { Customer } from './customer-session';
import type { AddressData } from './data/customers';
import { cityOf, moveTo, storesOf } from './delivery-location';
import { ErrorResponse, formOf, InvalidRequest, queryOf } from './requests';
import { sessionOf, type DeliveryLocation, type Session, type ShopApp } from './session';
import { distance } from './world/geometry';
import { localities, type MapLocality } from './world/streets';

const OK = { status: 'success' };
/** The device counts as being at a saved address if it is less than this number of metres away. */
const NEAR_ADDRESS = 300;
const MOBILE_NUMBER: Record<string, RegExp> = { IN: /^[6-9]\d{9}$/, AE: /^5\d{8}$/, OM: /^[79]\d{7}$/ };

/** Finds the locality of an address by the locality name or, if stores deliver to the whole pincode, by the pincode. */
function findLocality({ city: cityName, locality, enteredFields }: AddressData): MapLocality | undefined {
  const inCity = localities.filter(({ city }) => city.name === cityName || city.aliases.includes(cityName));
  return (
    inCity.find(({ name }) => name === locality) ??
    inCity.find(({ pincode }) => pincode.isFullyServiceable && pincode.pincode === enteredFields?.postcode)
  );
}

export function localityOf(address: AddressData): MapLocality {
  const locality = findLocality(address);
  if (!locality) throw new Error(`${address.locality} in ${address.city} is not on the map`);
  return locality;
}

/** Returns an address in the format of the API. The fields in `address.enteredFields` replace the default values. */
export function addressRecord({ name, mobile, email }: Customer, address: AddressData, isDefault = false) {
  const { country, city, pincode, road, landmark, lat, lng } = localityOf(address);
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
    street2: road,
    street3: `Near ${landmark}`,
    street4: address.locality,
    city: city.name,
    postcode: pincode.pincode,
    country: country.area,
    country_id: country.code,
    region: '',
    geo_lat: String(lat),
    geo_lng: String(lng),
    ...address.enteredFields,
  };
}

const addressRecords = (customer: Customer, countryCode: string) =>
  customer.addresses
    .map((address, index) => addressRecord(customer, address, index === 0))
    .filter((each) => !countryCode || each.country_id === countryCode);

/** The required fields of the form that saves an address, as rules for `formOf()`. */
const BILLING_RULES = [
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

const ADDRESS_FIELDS = [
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
type AddressFields = Record<(typeof ADDRESS_FIELDS)[number], string>;

const addressFieldsOf = (form: Record<string, string>) =>
  Object.fromEntries(ADDRESS_FIELDS.map((name) => [name, form[`billing[${name}]`] ?? ''])) as AddressFields;

/** Fields of the form that must repeat the value of another field. */
const REPEATED_FIELDS = {
  mobile: 'telephone',
  'street][0': 'street1',
  'street][1': 'street2',
  'street][2': 'street3',
  'street][3': 'street4',
};

function checkConsistency(form: Record<string, string>) {
  for (const [copy, original] of Object.entries(REPEATED_FIELDS)) {
    if (form[`billing[${copy}]`] !== form[`billing[${original}]`])
      throw new InvalidRequest(`billing[${copy}] differs from billing[${original}]`);
  }
  const { billing_address_id: id } = form;
  if (Boolean(id) === (form['billing[new_address]'] === 'true'))
    throw new InvalidRequest('billing_address_id must be sent for a saved address, but not for a new one');
  if (id && form['billing[billing_address_id]'] !== id)
    throw new InvalidRequest('billing[billing_address_id] differs from billing_address_id');
}

/** Returns the locality of an entered address. Rejects an address that is incomplete, invalid or outside the delivery area. */
function checkAddress(fields: AddressFields): MapLocality {
  const { city, street4, postcode, country_id: countryId, telephone, firstname, flat_no: flat, street1 } = fields;
  const locality = findLocality({ id: '', label: '', flat, building: street1, city, locality: street4, enteredFields: fields });
  if (!locality || locality.country.code !== countryId || locality.pincode.pincode !== postcode)
    throw new ErrorResponse('Locality not found. Please select it from the list');
  if (!locality.pincode.isServiceable) throw new ErrorResponse('We do not deliver to this address yet');
  if (!firstname.trim()) throw new ErrorResponse('Please enter the name of the recipient');
  if (!flat.trim() && !street1.trim()) throw new ErrorResponse('Please enter your flat number or building name');
  if (!MOBILE_NUMBER[countryId]?.test(telephone)) throw new ErrorResponse('Please enter a valid mobile number');
  return locality;
}

function saveAddress(customer: Customer, form: Record<string, string>): AddressData {
  const id = form.billing_address_id ?? '';
  const saved = customer.addresses.find((address) => address.id === id);
  if (id && !saved) throw new ErrorResponse('This address has been deleted');
  if (saved && form['billing[old_address_save]'] !== '1') return saved;

  const fields = addressFieldsOf(form);
  const city = checkAddress(fields).city.name;
  const address: AddressData = {
    id: id || String(randomInt(10_000, 1_000_000)),
    label: fields.address_label,
    city,
    locality: fields.street4,
    flat: fields.flat_no,
    building: fields.street1,
    enteredFields: { ...fields, city },
  };
  const others = customer.addresses.filter((each) => each.id !== id);
  const isDefault = form['billing[default]'] === 'true' || customer.addresses[0]?.id === id;
  customer.addresses = isDefault ? [address, ...others] : [...others.slice(0, 1), address, ...others.slice(1)];
  if (!customer.name) Object.assign(customer, { name: fields.firstname, email: customer.email || fields.email });
  return address;
}

function setMapPin(address: AddressData, { lat, lng }: { lat: string; lng: string }) {
  address.enteredFields = { ...address.enteredFields, geo_lat: lat, geo_lng: lng };
}

function deliveryLocationOf(address: AddressData): DeliveryLocation {
  const { country, city, pincode } = localityOf(address);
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
  if (localityOf(address).country.code !== session.country) throw new ErrorResponse('Please change your country and try again');
  moveTo(session, deliveryLocationOf(address));
  session.checkout.address = address.id;
}

/** Returns whether the same stores deliver to an address as to the current delivery location. */
export const hasSameStores = (session: Session, address: AddressData) =>
  localityOf(address).country.code === session.country &&
  isDeepStrictEqual(storesOf(session), storesOf({ ...session, location: deliveryLocationOf(address) }));

export function addressRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/address', (c) => {
    const { countryCode, latlng } = queryOf(c, ['no_app_code=true', 'countryCode'], ['with_vosk=true', 'latlng']);
    const item = addressRecords(customerOf(c), countryCode);
    const [lat = Number.NaN, lng = Number.NaN] = latlng.split(',').map(Number);
    const { address } = sessionOf(c).checkout;
    const current = latlng
      ? item.find(
          ({ geo_lat, geo_lng }) => geo_lat && distance({ lat, lng }, { lat: Number(geo_lat), lng: Number(geo_lng) }) < NEAR_ADDRESS,
        )
      : (item.find(({ entity_id: id }) => id === address) ?? item[0]);
    return c.json({ ...(item.length && { item }), ...(current && { current_address_id: current.entity_id }) });
  });

  app.post('/xmlconnect/customer/deleteAddress', async (c) => {
    const { addressid } = await formOf(c, ['addressid']);
    const customer = customerOf(c);
    const { checkout } = sessionOf(c);
    if (!customer.addresses.some(({ id }) => id === addressid)) throw new ErrorResponse('This address has been deleted');
    customer.addresses = customer.addresses.filter(({ id }) => id !== addressid);
    if (checkout.address === addressid) checkout.address = undefined;
    return c.json(OK);
  });

  app.get('/xmlconnect/checkout', (c) => {
    queryOf(c, [], ['with_vosk=true']);
    const item = addressRecords(customerOf(c), sessionOf(c).country);
    return c.json(item.length ? { item } : {});
  });

  app.post('/xmlconnect/checkout/saveBillingAddress', async (c) => {
    const { is_geolocation_correction: isPinCorrected } = queryOf(c, ['v=2'], ['use_dynamic_eta=1', 'is_geolocation_correction=1']);
    const form = await formOf(c, BILLING_RULES, ['billing_address_id', 'billing[email]']);
    checkConsistency(form);
    const session = sessionOf(c);
    const address = saveAddress(customerOf(c), form);
    if (isPinCorrected) setMapPin(address, { lat: form['billing[geo_lat]'], lng: form['billing[geo_lng]'] });
    deliverTo(session, address);
    const { express, miniFactory } = storesOf(session);
    return c.json({
      status: 'success',
      address_id: address.id,
      express_store_id: express ?? '-1',
      mini_factory_id: miniFactory ?? '-1',
      ...nextDeliveries(session),
      capture_location_force: form['billing[geo_lat]'] ? '0' : '1',
      is_enable_dynamic_delivery: cityOf(session).dynamicDeliveryTime ? '1' : '0',
      vosk_available_flag: express || miniFactory ? '1' : '0',
    });
  });

  app.post('/xmlconnect/checkout/saveAddressLatLong', async (c) => {
    const { geo_lat: lat, geo_lng: lng, billing_address_id: id } = await formOf(c, ['geo_lat', 'geo_lng', 'billing_address_id']);
    if (![lat, lng].every((degrees) => /^-?\d+(\.\d+)?$/.test(degrees)))
      throw new InvalidRequest(`invalid coordinates: "${lat}", "${lng}"`);
    const address = customerOf(c).addresses.find((each) => each.id === id);
    if (!address) throw new ErrorResponse('This address has been deleted');
    setMapPin(address, { lat, lng });
    return c.json(OK);
  });
}
