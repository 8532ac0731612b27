import type { AddressData } from './data/customers';
import { cityOf } from './delivery-place';
import type { Session } from './session';
import { countries } from './world/places';

/** Who is signed in, as init and the sign-in answer it. */
export function customerRecord({ shopper: { customer } }: Session) {
  if (!customer) return { logged_in: 0 };
  return {
    logged_in: 1,
    id: customer.id,
    name: customer.name,
    email: customer.email,
    mobile: customer.mobile,
    token: customer.token,
    utoken: customer.utoken,
    new_user: customer.isNew ? 1 : 0,
    eligible_for_free_shipping: customer.member ? 1 : 0,
    hide_saved_card: 0,
    sms_subscription_status: customer.wantsSms ? '1' : '0',
    subscribed_to_newsletter: 0,
    ...(Number(customer.coins) > 0 && { kelmerit_message_v2: `You have <b>${Number(customer.coins)} Kelcoins</b>` }),
  };
}

/** A saved address; its pin is the middle of the locality. */
export function addressRecord(session: Session, address: AddressData, index: number) {
  const { customer } = session.shopper;
  for (const country of countries) {
    const city = country.cities.find(({ name }) => name === address.city);
    const pincode = city?.pincodes.find(({ localities }) => localities.some(({ name }) => name === address.locality));
    const locality = pincode?.localities.find(({ name }) => name === address.locality);
    if (!city || !pincode || !locality) continue;
    return {
      ...(index === 0 && { '@attributes': { default: '1' } }),
      entity_id: address.id,
      address_label: address.label,
      firstname: customer?.name ?? '',
      telephone: customer?.mobile ?? '',
      email: customer?.email ?? '',
      flat_no: address.flat,
      block_name: '',
      street1: address.building,
      street2: locality.road,
      street3: `Near ${locality.landmark}`,
      street4: locality.name,
      city: city.name,
      postcode: pincode.pincode,
      country: country.area,
      country_id: country.code,
      region: '',
      geo_lat: String(locality.lat),
      geo_lng: String(locality.lng),
    };
  }
  throw new Error(`${address.locality} in ${cityOf(session).name} is not on the map`);
}
