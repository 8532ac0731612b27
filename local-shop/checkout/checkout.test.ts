/** @jest-environment node */
import { add, ASHA, billing, customer, init, linesOf, phone, rule, saveOrder, toReview, type Phone } from '../test-phone';

const slotsOf = (text: string | undefined) => Object.entries(JSON.parse(text ?? '{}') as Record<string, string>);

describe('the cart', () => {
  it('reports the minimum order value and the delivery fee', async () => {
    const shopper = await customer();
    expect(await add(shopper, 'klvd-501')).toMatchObject({
      messages: { message: { status: 'error', text: expect.stringContaining('minimum order is INR199') } },
    });
    const enough = await add(shopper, '1340');
    expect(enough.messages).toBeUndefined();
    const rate = async () => (await shopper.get('/xmlconnect/checkout/shippingMethods')).method.rates.rate['@attributes'].price;
    expect(await rate()).toBe('40.00');
    await add(shopper, '1340');
    expect(await rate()).toBe('0.00');
  });

  it('accepts a coupon until the cart falls below the minimum of the coupon, and explains why other coupons are rejected', async () => {
    const shopper = await customer();
    await add(shopper, '1340', 2);
    const { active_coupons: coupons } = await shopper.get('/xmlconnect/customer/getActiveCoupons');
    expect(coupons).toContainEqual({ code: 'FISH50', description: 'INR50 off orders from INR500', tnc: 'Once per customer.' });
    const apply = (code: string) => shopper.get(`/xmlconnect/cart/coupon/coupon_code/${code}`);
    expect(await apply('MONSOON')).toEqual({ error: 'Coupon expired' });
    expect(await apply('CARD15')).toEqual({ error: 'Add items worth INR102 more to use this coupon' });
    expect(await apply('FISH50')).toMatchObject({ success: 1 });
    await shopper.get('/xmlconnect/cart/coupon/remove/1/coupon_code/FISH50');
    expect((await shopper.get('/xmlconnect/cart'))['@attributes']).toEqual({});
    await apply('FISH50');
    const cart = await shopper.get('/xmlconnect/cart');
    expect(cart['@attributes']).toEqual({ has_coupon_code: '1', coupon_code: 'FISH50' });
    const [line] = linesOf(cart);
    const fewer = await shopper.post('/xmlconnect/cart/updateItemOptions', { qty: 1, product: '1340', id: line?.item_id });
    expect(fewer['@attributes']).toEqual({});
  });

  it('holds a plan only once, and add-ons only beside other items', async () => {
    const shopper = await customer();
    await add(shopper, '9001');
    expect(linesOf(await add(shopper, '9001'))).toMatchObject([
      { entity_type: 'virtual', qty: '1.0000', subtotal: { '@attributes': { regular: '149.00' } } },
    ]);
    const [plan] = linesOf(await shopper.get('/xmlconnect/cart'));
    await shopper.post('/xmlconnect/cart/addMiscItem', { product: 'klvd-548' });
    const addOn = linesOf(await shopper.get('/xmlconnect/cart'))[1];
    expect(addOn).toMatchObject({ entity_id: 'klvd-548', misc_item: '1', klv_daily_only: '0' });
    await shopper.post('/xmlconnect/cart/removeMiscItem', { product: 'klvd-548', item_id: addOn?.item_id });
    expect(linesOf(await shopper.get('/xmlconnect/cart'))).toHaveLength(1);
    await shopper.post('/xmlconnect/cart/addMiscItem', { product: 'klvd-548' });
    expect(linesOf(await shopper.post('/xmlconnect/cart/delete', { item_id: plan?.item_id, product: '9001' }))).toEqual([]);
  });
});

describe('the delivery address', () => {
  const save = (shopper: Phone, fields?: Record<string, string>) =>
    shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing(fields));

  it('determines the stores, and is saved in the address book', async () => {
    const shopper = await customer();
    await add(shopper, '1608');
    expect(await save(shopper, { id: '502', street4: 'Koramangala' })).toMatchObject({
      address_id: '502',
      express_store_id: '21',
      mini_factory_id: '31',
      vosk_available_flag: '1',
    });
    const far = await save(shopper, { street4: 'Whitefield', postcode: '560066', address_label: 'Tennis', geo_lat: '', geo_lng: '' });
    expect(far).toMatchObject({ address_id: expect.stringMatching(/^\d+$/), express_store_id: '-1' });
    expect(await shopper.get('/xmlconnect/cart')).toMatchObject({
      messages: { message: { text: expect.stringContaining('Chicken Sausages') } },
    });
    const { item } = await shopper.get('/xmlconnect/checkout');
    expect(item).toContainEqual(
      expect.objectContaining({ entity_id: far.address_id, address_label: 'Tennis', street4: 'Whitefield', geo_lat: '' }),
    );

    await shopper.post('/xmlconnect/checkout/saveAddressLatLong', {
      geo_lat: '12.97',
      geo_lng: '77.75',
      billing_address_id: far.address_id,
    });
    const book = await shopper.get('/xmlconnect/customer/address?no_app_code=true&countryCode=IN');
    expect(book).toMatchObject({
      current_address_id: far.address_id,
      item: expect.arrayContaining([expect.objectContaining({ geo_lat: '12.97' })]),
    });
  });

  it.each([
    ['belongs to another customer', { id: '511' }, 'has been deleted'],
    ['is in a locality without delivery', { postcode: '562110', street4: 'Devanahalli' }, 'do not deliver'],
    ['has the pincode of another locality', { postcode: '560034' }, 'Locality not found'],
    ['has an invalid mobile number', { telephone: '12345' }, 'valid mobile number'],
  ])('is rejected if it %s', async (_, fields, message) => {
    const shopper = await customer();
    expect(await save(shopper, fields)).toEqual({ status: 'error', message: expect.stringContaining(message) });
  });
});

describe('the delivery', () => {
  const toSlots = async (place: Record<string, string>, mobile: string, id: string) => {
    const shopper = await customer(mobile, place);
    await add(shopper, '1340', 2);
    await shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing({ id }));
    return { shopper, slots: await shopper.get('/xmlconnect/checkout/getDeliverySlots') };
  };

  const BENGALURU = [ASHA, '501', {}] as const;
  const MUMBAI = ['9845012345', '511', { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' }] as const;

  it('offers slots for each store, and the same slots for stores that deliver together', async () => {
    const { slots } = await toSlots({}, ASHA, '501');
    expect(
      [slots.slots, slots.express_slots, slots.mini_factory_slots, slots.klv_daily_slot].map((text) => slotsOf(text).length > 0),
    ).toEqual([true, true, true, true]);
    expect(slotsOf(slots.slots)[0]?.[1]).toMatch(/^(Today|Tomorrow) : \d+:00 [ap]m - \d+:00 [ap]m$/);
    expect(slotsOf(slots.klv_daily_slot)).toHaveLength(1);
    const { slots: shared } = await toSlots(MUMBAI[2], '9845012345', '511');
    expect(shared.klv_daily_slot).toBe(shared.slots);
  });

  it.each([
    ['of the express store, for products that every store has', BENGALURU, ['1340'], 'express_slots'],
    ['of the express store, even if the cart also contains KLV Daily products', BENGALURU, ['1340', 'klvd-501'], 'express_slots'],
    ['of the main store, if KLV Daily products share its slots', MUMBAI, ['1340', 'klvd-501'], 'slots'],
    ['of the mini factory, for products that the express store lacks', BENGALURU, ['1340', '1510'], 'mini_factory_slots'],
    ['of the main store, for products that only it has', BENGALURU, ['1340', '1801'], 'slots'],
  ] as const)('preselects the earliest slot %s', async (_, [mobile, id, place], goods, list) => {
    const shopper = await customer(mobile, place);
    for (const product of goods) await add(shopper, product);
    await shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing({ id }));
    const slots = await shopper.get('/xmlconnect/checkout/getDeliverySlots');
    expect(slots.default_slot).toBe(slotsOf(slots[list])[0]?.[0]);
  });

  it('saves the selected slot, and rejects expired slots and unknown items', async () => {
    const { shopper, slots } = await toSlots({}, ASHA, '501');
    const [{ item_id: id } = { item_id: '' }] = linesOf(await shopper.get('/xmlconnect/cart'));
    const choose = (item: string, slot: string) =>
      shopper.post('/xmlconnect/checkout/saveDeliveryOptions', {
        options: JSON.stringify({ standard: { products: [{ item_id: item }], slot } }),
      });
    const [first = ''] = Object.keys(JSON.parse(slots.slots));
    expect(await choose(id, first)).toEqual({ status: 'success' });
    expect(await choose(id, 's7,2020-01-01')).toMatchObject({ message: 'Selected slot is not available' });
    expect(await choose('1', first)).toMatchObject({ status: 'error' });
    expect(await shopper.post('/xmlconnect/checkout/saveShippingMethod', { shipping_method: 'flatrate_flatrate', multi_ship: 0 })).toEqual({
      status: 'success',
    });
  });

  it('excludes cash on delivery for gifts', async () => {
    const shopper = await customer();
    await add(shopper, '1340');
    const codes = async (isGift: boolean) => {
      const { payment_methods: methods } = await shopper.get(
        `/xmlconnect/checkout/getPaymentMethods/isGiftChecked/${isGift}/source/app?v=2`,
      );
      return (JSON.parse(methods) as { code: string }[]).map(({ code }) => code);
    };
    expect([await codes(false), await codes(true)]).toEqual([['pg', 'cashondelivery'], ['pg']]);
  });

  it('is free in all responses for the first three orders of a new customer', async () => {
    const shopper = phone();
    await init(shopper);
    await rule(shopper, 'sign-in', { mobile: 'new' });
    const said = async () => {
      await add(shopper, '1340');
      const { eligible_for_free_shipping: isFree, offer } = await shopper.get('/xmlconnect/customer/info');
      const { vip_config: membership } = await shopper.get('/xmlconnect/checkout/orderReview');
      const { method } = await shopper.get('/xmlconnect/checkout/shippingMethods');
      return [isFree, Boolean(offer), membership.message.includes('Free delivery'), method.rates.rate['@attributes'].price];
    };
    expect(await said()).toEqual([1, true, false, '0.00']);
    await shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing());
    for (let orders = 0; orders < 3; orders += 1) {
      await add(shopper, '1340');
      const id = (await shopper.get('/xmlconnect/checkout')).item.entity_id;
      await saveOrder(shopper, await toReview(shopper, id), { payment_method: 'cashondelivery' });
    }
    expect(await said()).toEqual([0, false, true, '40.00']);
  });

  it('requires an address first, and no slot for a membership plan alone', async () => {
    const shopper = await customer();
    await add(shopper, '9001');
    expect(await shopper.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ status: 'error', address_not_set: 1 });
    await shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing({ id: '501' }));
    expect(await shopper.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ skip_delivery_slot: 1 });
    await shopper.post('/xmlconnect/utils/setCity?v=2', { city: 'Mumbai', appid: '' });
    expect(await shopper.get('/xmlconnect/checkout/getDeliverySlots')).toMatchObject({ address_not_set: 1 });
  });
});
