/** @jest-environment node */
import {
  addressForm,
  addToCart,
  ASHA,
  cartItemsIn,
  control,
  goToReview,
  init,
  saveOrder,
  signedInClient,
  testClient,
  type TestClient,
} from '../test-client';

/**
 * Turns a JSON list of slots into pairs of slot value and slot name. The API leaves a list out
 * when a store has no slots, so undefined becomes an empty list instead of a parse error. The
 * pairs keep the order of the JSON, so the first pair is the earliest slot.
 */
const slotsOf = (text: string | undefined) => Object.entries(JSON.parse(text ?? '{}') as Record<string, string>);

describe('the cart', () => {
  it('reports the minimum order value and the shipping charge', async () => {
    const client = await signedInClient();
    expect(await addToCart(client, 'klvd-501')).toMatchObject({
      messages: { message: { status: 'error', text: expect.stringContaining('minimum order is INR199') } },
    });
    const aboveMinimum = await addToCart(client, '1340');
    expect(aboveMinimum.messages).toBeUndefined();
    // Reads the fee again on each call, because it depends on the cart at that moment: 40.00 with
    // one unit of 1340, and 0.00 after the second unit.
    const shippingFee = async () => (await client.get('/xmlconnect/checkout/shippingMethods')).method.rates.rate['@attributes'].price;
    expect(await shippingFee()).toBe('40.00');
    await addToCart(client, '1340');
    expect(await shippingFee()).toBe('0.00');
  });

  it('applies a coupon only while the cart reaches the minimum value of the coupon, and explains why other coupons are rejected', async () => {
    const client = await signedInClient();
    await addToCart(client, '1340', 2);
    const { active_coupons: coupons } = await client.get('/xmlconnect/customer/getActiveCoupons');
    expect(coupons).toContainEqual({
      code: 'FISH50',
      description: 'INR50 off on orders of INR500 or more',
      tnc: 'Valid once per customer.',
    });
    // At INR349 each, the two units cost 698. That is enough for FISH50, which needs 500, but 102
    // short of the 800 for CARD15. An expired coupon is rejected before its minimum is looked at,
    // so MONSOON gives no amount.
    const apply = (code: string) => client.get(`/xmlconnect/cart/coupon/coupon_code/${code}`);
    expect(await apply('MONSOON')).toEqual({ error: 'Coupon expired' });
    expect(await apply('CARD15')).toEqual({ error: 'Add items worth INR102 more to use this coupon' });
    expect(await apply('FISH50')).toMatchObject({ success: 1 });
    await client.get('/xmlconnect/cart/coupon/remove/1/coupon_code/FISH50');
    // Without a coupon the attributes are an empty object, not a pair of empty fields. This shows
    // that the coupon is really gone before it is applied again.
    expect((await client.get('/xmlconnect/cart'))['@attributes']).toEqual({});
    await apply('FISH50');
    const cart = await client.get('/xmlconnect/cart');
    expect(cart['@attributes']).toEqual({ has_coupon_code: '1', coupon_code: 'FISH50' });
    const [item] = cartItemsIn(cart);
    // One unit costs 349, below the 500 that FISH50 needs. The cart must drop the coupon by itself
    // here, since no request removes it.
    const belowMinimum = await client.post('/xmlconnect/cart/updateItemOptions', { qty: 1, product: '1340', id: item?.item_id });
    expect(belowMinimum['@attributes']).toEqual({});
  });

  it('limits a membership plan to a quantity of 1, and removes add-ons when no other items are left', async () => {
    const client = await signedInClient();
    await addToCart(client, '9001');
    // Adding the plan again must neither raise the quantity nor create a second cart item, so the
    // subtotal stays at 149.00.
    expect(cartItemsIn(await addToCart(client, '9001'))).toMatchObject([
      { entity_type: 'virtual', qty: '1.0000', subtotal: { '@attributes': { regular: '149.00' } } },
    ]);
    const [plan] = cartItemsIn(await client.get('/xmlconnect/cart'));
    await client.post('/xmlconnect/cart/addMiscItem', { product: 'klvd-548' });
    // The add-on comes after the plan in the cart, hence index 1.
    const addOn = cartItemsIn(await client.get('/xmlconnect/cart'))[1];
    expect(addOn).toMatchObject({ entity_id: 'klvd-548', misc_item: '1', klv_daily_only: '0' });
    await client.post('/xmlconnect/cart/removeMiscItem', { product: 'klvd-548', item_id: addOn?.item_id });
    expect(cartItemsIn(await client.get('/xmlconnect/cart'))).toHaveLength(1);
    // The add-on was removed alone above, which left the plan in place. It is added again so that
    // deleting the plan can show the opposite case: an add-on can't stay in the cart by itself.
    await client.post('/xmlconnect/cart/addMiscItem', { product: 'klvd-548' });
    expect(cartItemsIn(await client.post('/xmlconnect/cart/delete', { item_id: plan?.item_id, product: '9001' }))).toEqual([]);
  });
});

describe('the delivery address', () => {
  // Each test passes just the fields that matter to it, and addressForm supplies the others.
  const save = (client: TestClient, fields?: Record<string, string>) =>
    client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm(fields));

  it('saves an address in the address book, and returns the stores that deliver to it', async () => {
    const client = await signedInClient();
    await addToCart(client, '1608');
    // The form names an existing address, so the response must repeat its id. The form for the far
    // address below has no id, and any numeric id is accepted as the new one.
    expect(await save(client, { id: '502', street4: 'Koramangala' })).toMatchObject({
      address_id: '502',
      express_store_id: '21',
      mini_factory_id: '31',
      vosk_available_flag: '1',
    });
    const farAddress = await save(client, { street4: 'Whitefield', postcode: '560066', address_label: 'Tennis', geo_lat: '', geo_lng: '' });
    expect(farAddress).toMatchObject({ address_id: expect.stringMatching(/^\d+$/), express_store_id: '-1' });
    // Saving an address also changes which stores serve the cart. The far address has no express
    // store, so the next cart response has to tell the customer about the product that was added
    // before.
    expect(await client.get('/xmlconnect/cart')).toMatchObject({
      messages: { message: { text: expect.stringContaining('Chicken Sausages') } },
    });
    const { item } = await client.get('/xmlconnect/checkout');
    expect(item).toContainEqual(
      expect.objectContaining({ entity_id: farAddress.address_id, address_label: 'Tennis', street4: 'Whitefield', geo_lat: '' }),
    );

    // The address was saved with empty coordinates. This later request fills them in, and the
    // address book must then show them under the same address, which is also the current one.
    await client.post('/xmlconnect/checkout/saveAddressLatLong', {
      geo_lat: '12.97',
      geo_lng: '77.75',
      billing_address_id: farAddress.address_id,
    });
    const addressBook = await client.get('/xmlconnect/customer/address?no_app_code=true&countryCode=IN');
    expect(addressBook).toMatchObject({
      current_address_id: farAddress.address_id,
      item: expect.arrayContaining([expect.objectContaining({ geo_lat: '12.97' })]),
    });
  });

  // Each row changes as little as possible in a form that is otherwise accepted, so the expected
  // part of the message shows which check rejected it. Address 511 is the one that the Mumbai
  // customer uses below. The third row changes the pincode but keeps the locality, so the two no
  // longer match.
  it.each([
    ['belongs to another customer', { id: '511' }, 'has been deleted'],
    ['is in a locality without delivery', { postcode: '562110', street4: 'Devanahalli' }, 'do not deliver'],
    ['has the pincode of another locality', { postcode: '560034' }, 'Locality not found'],
    ['has an invalid mobile number', { telephone: '12345' }, 'valid mobile number'],
  ])('rejects an address that %s', async (_, fields, message) => {
    const client = await signedInClient();
    expect(await save(client, fields)).toEqual({ status: 'error', message: expect.stringContaining(message) });
  });
});

describe('the delivery', () => {
  // The order of the steps matters: the slots are refused until an address is selected, and also
  // if the stores of that address differ from those of the session. The location and the address
  // id must therefore belong together.
  const clientWithSlots = async (location: Record<string, string>, mobile: string, id: string) => {
    const client = await signedInClient(mobile, location);
    await addToCart(client, '1340', 2);
    await client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm({ id }));
    return { client, slots: await client.get('/xmlconnect/checkout/getDeliverySlots') };
  };

  // Holds the mobile number, the address id and the location of a customer. The empty object
  // changes nothing in the location that signedInClient uses.
  const BENGALURU = [ASHA, '501', {}] as const;
  const MUMBAI = ['9845012345', '511', { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' }] as const;

  it('offers slots for each store, and the same slots for stores that deliver together', async () => {
    const { slots } = await clientWithSlots({}, ASHA, '501');
    expect(
      [slots.slots, slots.express_slots, slots.mini_factory_slots, slots.klv_daily_slot].map((text) => slotsOf(text).length > 0),
    ).toEqual([true, true, true, true]);
    expect(slotsOf(slots.slots)[0]?.[1]).toMatch(/^(Today|Tomorrow) : \d+:00 [ap]m - \d+:00 [ap]m$/);
    // KLV Daily has slots of its own in this city, so only its next slot is returned. In Mumbai it
    // shares the slots of the main store, and the two JSON texts must be identical.
    expect(slotsOf(slots.klv_daily_slot)).toHaveLength(1);
    const { slots: shared } = await clientWithSlots(MUMBAI[2], '9845012345', '511');
    expect(shared.klv_daily_slot).toBe(shared.slots);
  });

  // The last column names the list whose first slot must be preselected. The express store is
  // tried first, then the mini factory, and the main store is the fallback. A store qualifies only
  // if it has slots and stocks the whole cart, so 1510 rules out the express store and 1801 rules
  // out both. KLV Daily products are ignored in Bengaluru but count in Mumbai, which is why
  // klvd-501 gives different results.
  it.each([
    ['of the express store, for products that every store has', BENGALURU, ['1340'], 'express_slots'],
    ['of the express store, even if the cart also contains KLV Daily products', BENGALURU, ['1340', 'klvd-501'], 'express_slots'],
    ['of the main store, if KLV Daily products share its slots', MUMBAI, ['1340', 'klvd-501'], 'slots'],
    ['of the mini factory, for products that the express store lacks', BENGALURU, ['1340', '1510'], 'mini_factory_slots'],
    ['of the main store, for products that only it has', BENGALURU, ['1340', '1801'], 'slots'],
  ] as const)('preselects the earliest slot %s', async (_, [mobile, addressId, location], products, list) => {
    const client = await signedInClient(mobile, location);
    for (const product of products) await addToCart(client, product);
    await client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm({ id: addressId }));
    const slots = await client.get('/xmlconnect/checkout/getDeliverySlots');
    expect(slots.default_slot).toBe(slotsOf(slots[list])[0]?.[0]);
  });

  it('saves a delivery only if its slot is available and its items are in the cart', async () => {
    const { client, slots } = await clientWithSlots({}, ASHA, '501');
    const [{ item_id: id } = { item_id: '' }] = cartItemsIn(await client.get('/xmlconnect/cart'));
    // The keys of the options are delivery types, and "standard" must be among them even if other
    // types are used.
    const selectSlot = (item: string, slot: string) =>
      client.post('/xmlconnect/checkout/saveDeliveryOptions', {
        options: JSON.stringify({ standard: { products: [{ item_id: item }], slot } }),
      });
    const [first = ''] = Object.keys(JSON.parse(slots.slots));
    expect(await selectSlot(id, first)).toEqual({ status: 'success' });
    // Neither failed attempt may change the saved delivery, because the deliveries are stored only
    // after every item has passed. The shipping method below relies on this: with just a standard
    // delivery saved, multi_ship has to be 0.
    expect(await selectSlot(id, 's7,2020-01-01')).toMatchObject({ message: 'Selected slot is not available' });
    expect(await selectSlot('1', first)).toMatchObject({ status: 'error' });
    expect(await client.post('/xmlconnect/checkout/saveShippingMethod', { shipping_method: 'flatrate_flatrate', multi_ship: 0 })).toEqual({
      status: 'success',
    });
  });

  it('does not offer cash on delivery for a gift', async () => {
    const client = await signedInClient();
    await addToCart(client, '1340');
    const methodCodes = async (isGift: boolean) => {
      const { payment_methods: methods } = await client.get(
        `/xmlconnect/checkout/getPaymentMethods/isGiftChecked/${isGift}/source/app?v=2`,
      );
      // The payment methods are a JSON text inside the JSON response, so they are parsed a second
      // time.
      return (JSON.parse(methods) as { code: string }[]).map(({ code }) => code);
    };
    expect([await methodCodes(false), await methodCodes(true)]).toEqual([['pg', 'cashondelivery'], ['pg']]);
  });

  it('reports free shipping for the first three orders of a new customer', async () => {
    const client = testClient();
    await init(client);
    await control(client, 'sign-in', { mobile: 'new' });
    // Adds a product first, because a placed order empties the cart and the fee needs something to
    // deliver. The four values come from different endpoints, which must agree on whether delivery
    // is free.
    const responses = async () => {
      await addToCart(client, '1340');
      const { eligible_for_free_shipping: isFree, offer } = await client.get('/xmlconnect/customer/info');
      const { vip_config: membership } = await client.get('/xmlconnect/checkout/orderReview');
      const { method } = await client.get('/xmlconnect/checkout/shippingMethods');
      return [isFree, Boolean(offer), membership.message.includes('Free delivery'), method.rates.rate['@attributes'].price];
    };
    expect(await responses()).toEqual([1, true, false, '0.00']);
    await client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm());
    for (let orders = 0; orders < 3; orders += 1) {
      await addToCart(client, '1340');
      // This customer has saved a single address, so item is one object here. With several
      // addresses it is a list, as in the address test above.
      const id = (await client.get('/xmlconnect/checkout')).item.entity_id;
      await saveOrder(client, await goToReview(client, id), { payment_method: 'cashondelivery' });
    }
    // After three orders the offer has ended: one unit costs 40.00 to deliver again, and the order
    // review now advertises free delivery through the membership.
    expect(await responses()).toEqual([0, false, true, '40.00']);
  });

  it('requires an address for a membership plan, but no delivery slot', async () => {
    const client = await signedInClient();
    await addToCart(client, '9001');
    expect(await client.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ status: 'error', address_not_set: 1 });
    await client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm({ id: '501' }));
    expect(await client.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ skip_delivery_slot: 1 });
    // Address 501 is still selected, but its stores no longer match those of the new city, so it
    // counts as not set.
    await client.post('/xmlconnect/utils/setCity?v=2', { city: 'Mumbai', appid: '' });
    expect(await client.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ address_not_set: 1 });
  });
});
