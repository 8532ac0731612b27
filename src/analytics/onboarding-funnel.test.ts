/*
 * Checks which events the steps of the onboarding funnel send to Firebase, MoEngage, Adjust and
 * Tarvik. Spies record the calls for the first three, and a mocked `Api.post` takes the requests
 * to Tarvik. Each row of the table runs one action through `getLoggedEvents` and compares the four
 * lists of calls with the expected ones. The last test looks at a complete Tarvik request instead,
 * including its headers and the fields that don't depend on the step.
 */
import { Api } from '@/core/api';
import { appData } from '@/core/app-data';

import { AdjustAnalytics } from './adjust-events';
import { FirebaseAnalytics } from './firebase';
import { MoEngageAnalytics } from './moengage';
import { onboarding } from './onboarding-funnel';

// Jest moves this call above the imports, so the modules under test already get the mocked `Api`.
// For the same reason, the factory must not use constants of this file. The default reply is an
// empty object.
jest.mock('@/core/api', () => ({ Api: { post: jest.fn(async () => ({})) } }));

const post = jest.mocked(Api.post);
/**
 * A spy records a call and then runs the real method. The spies see the events because the funnel
 * looks up the method on the exported object for each event; calls between functions inside
 * `firebase.ts` would bypass them.
 */
const firebase = jest.spyOn(FirebaseAnalytics, 'trackEvent');
const moengage = jest.spyOn(MoEngageAnalytics, 'trackEvent');
const adjust = jest.spyOn(AdjustAnalytics, 'trackOnboardingEvents');
/**
 * The steps return nothing that a test could await, but the request to Tarvik may be sent later.
 * The timer gives pending promises time to finish first.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

// Clears the recorded calls but keeps the implementations, so `post` still resolves. Without this,
// the lists of a row would contain the events of the rows before it.
beforeEach(() => jest.clearAllMocks());

/** Returns the events that each service received, with name and details, in the order of the calls. */
async function getLoggedEvents(act: () => void) {
  act();
  await settled();
  // Adjust gets a single object instead of a name and fields, so its three values are put in a
  // list to fit the same `Row` type.
  return {
    firebase: firebase.mock.calls.map(([name, fields]) => [name, fields]),
    moengage: moengage.mock.calls.map(([name, fields]) => [name, fields]),
    adjust: adjust.mock.calls.map(([step]) => [step.content_name, step.content_source, step.content_id]),
    // Convert the data to JSON and back, as for a request, because JSON drops undefined fields.
    tarvik: post.mock.calls.map(([{ postData }]) => {
      // Only the name and the payload are compared here. The other fields of the request are the
      // same for each step and are covered by the last test.
      const { eventName, payload } = JSON.parse(JSON.stringify(postData));
      return [eventName, payload];
    }),
  };
}

/**
 * The two addresses differ in their IDs, which decide whether the address has changed. One row
 * passes a copy of `home` as the old address: it is another object with the same ID, so no
 * `ChangeAddress` event is expected.
 */
const home = { entity_id: '11', city: 'Chennai' };
const work = { entity_id: '12', city: 'Salem' };
const position = { pincode: '600020', locality: 'Adyar', lat: '13.0', lng: '80.2' };
const tiles = { primaryProvider: 'ola', fallbackProvider: 'osm', primaryUrl: 'http://tiles' };

const { landingPage, addressAutoComplete, map, notServiceable, addressBottomSheet, checkpoint, checkout } = onboarding;

/**
 * For Adjust, `details` is the content source and `id` the content ID. Rows of the other services
 * have just a name and details, where undefined means that the step has no fields for that
 * service.
 */
type Row = [name: string, details?: unknown, id?: unknown];

// The columns are the title, the action, and the expected events for Firebase, MoEngage, Adjust
// and Tarvik; an empty list means that the service gets nothing. At checkout, the prefix differs:
// `acc_search_result_select` becomes `checkout_acc_search_result_select`, but MoEngage gets
// `CheckoutAccSearchResultSelect` and Adjust `checkout_AccSearchResultSelect`. The flow is
// case-sensitive, so "Checkout" adds no prefix. Adjust receives addresses as JSON text, which is
// why a null address appears as 'null' there and as null for Tarvik.
test.each<[string, () => void, Row[], Row[], Row[], Row[]]>([
  [
    'a view of the landing screen',
    () => landingPage.trackViewPage(),
    [['view_onboarding_page', undefined]],
    [['ViewOnboardingPage', undefined]],
    [['ViewOnboardingPage', undefined, undefined]],
    [['view_onboarding_page', undefined]],
  ],
  [
    'a switch of the country',
    () => landingPage.trackClickSwitchCountry({ country: 'AE' }),
    [['onboarding_login_country_switch', { country: 'AE' }]],
    [['OnboardingLoginSwitchCountry', { country: 'AE' }]],
    [['OnboardingLoginSwitchCountry', 'AE', undefined]],
    [['onboarding_login_country_switch', { country: 'AE' }]],
  ],
  [
    'a search result selected at checkout',
    () => addressAutoComplete.trackSearchResultSelect({ placeId: 'p1', flow: 'checkout' }),
    [['checkout_acc_search_result_select', { placeId: 'p1' }]],
    [['CheckoutAccSearchResultSelect', { placeId: 'p1' }]],
    [['checkout_AccSearchResultSelect', undefined, 'p1']],
    [['checkout_acc_search_result_select', { placeId: 'p1' }]],
  ],
  [
    'a recent search selected in an unknown flow',
    () => addressAutoComplete.trackSearchHistorySelect({ placeId: 'p1', flow: 'Checkout' }),
    [['acc_search_history_select', { placeId: 'p1' }]],
    [['AccSearchHistorySelect', { placeId: 'p1' }]],
    [['AccSearchHistorySelect', 'p1', undefined]],
    [['acc_search_history_select', { placeId: 'p1' }]],
  ],
  [
    'a device location that is not serviceable',
    () => addressAutoComplete.trackAutoDetectLocationNotServiceable({ ...position, city: 'Chennai', country: 'IN' }),
    [['acc_autodetect_not_serviceable', { ...position, city: 'Chennai', country: 'IN' }]],
    [['AccAutoDetectNotServiceable', { ...position, city: 'Chennai', country: 'IN' }]],
    [['AccAutoDetectNotServiceable', '13.0,80.2', '$Adyar,600020,Chennai,IN']],
    [['acc_autodetect_not_serviceable', { ...position, city: 'Chennai', country: 'IN' }]],
  ],
  [
    'a popup to confirm a location without a locality',
    () => map.trackViewAddressValidationPopup({ ...position, locality: undefined }),
    [['address_map_validation_popup_view', { ...position, locality: undefined }]],
    [['AddressMapValidationPopupView', { ...position, locality: undefined }]],
    [['AddressMapValidationPopupView', '13.0,80.2', '$,600020']],
    [['address_map_validation_popup_view', { pincode: '600020', lat: '13.0', lng: '80.2' }]],
  ],
  [
    'a failed tile server at checkout',
    () => map.trackTileServerFailure({ ...tiles, flow: 'checkout' }),
    [['checkout_map_tile_server_failure', tiles]],
    [['Checkoutmap_tile_server_failure', tiles]],
    [['checkout_map_tile_server_failure', 'ola', 'http://tiles']],
    [['checkout_map_tile_server_failure', tiles]],
  ],
  [
    'a saved address with a wrong map pin',
    () => notServiceable.trackGeolocationCorrection(),
    [['need_geolocation_correction_home_page', undefined]],
    [['NeedGeolocationCorrectionHomePage', undefined]],
    [],
    [['need_geolocation_correction_home_page', undefined]],
  ],
  [
    'the address modal of a customer without addresses',
    () => addressBottomSheet.trackViewBottomSheet({ address: null }),
    [['view_bottomsheet_quick_address_select', undefined]],
    [['ViewBottomsheetQuickAddressSelect', undefined]],
    [['ViewBottomsheetQuickAddressSelect', 'null', undefined]],
    [['view_bottomsheet_quick_address_select', { address: null }]],
  ],
  [
    'a return to the home screen with the same address',
    () => checkpoint.trackNavigateToHome({ address: home, oldAddress: { ...home } }),
    [['navigate_to_home', undefined]],
    [['NavigateToHome', undefined]],
    [['NavigateToHome', JSON.stringify(home), undefined]],
    [['navigate_to_home', { address: home }]],
  ],
  [
    'a return to the home screen with a first address',
    () => checkpoint.trackNavigateToHome({ address: home, oldAddress: null }),
    [['navigate_to_home', undefined]],
    [['NavigateToHome', undefined]],
    [
      ['NavigateToHome', JSON.stringify(home), undefined],
      ['ChangeAddress', JSON.stringify(home), 'null'],
    ],
    [
      ['navigate_to_home', { address: home }],
      ['change_address', { before_address: null, after_address: home }],
    ],
  ],
  [
    'another address selected at checkout',
    () => checkout.trackCheckoutSelectAddress({ currentAddress: work, previousAddress: home }),
    [],
    [],
    [['CheckoutSelectAddress', JSON.stringify(work), JSON.stringify(home)]],
    [['checkout_select_address', { after_address: work, before_address: home }]],
  ],
  [
    'a new address that has no data yet',
    () => checkout.trackCheckoutAddNewAddress({ address: null }),
    [['checkout_add_new_address', { addressId: undefined }]],
    [['CheckoutAddNewAddress', {}]],
    [['CheckoutAddNewAddress', 'null', undefined]],
    [['checkout_add_new_address', { address: null }]],
  ],
  [
    'an address that the checkout rejects',
    () => checkout.trackCheckoutAddressConfirmFail({ address: home, reason: 'no_geolocation' }),
    [['checkout_address_confirm_fail', { addressId: '11', reason: 'no_geolocation' }]],
    [['CheckoutAddressConfirmFail', { addressId: '11', reason: 'no_geolocation' }]],
    [['CheckoutAddressConfirmFail', '11', 'no_geolocation']],
    [['checkout_address_confirm_fail', { address: home, reason: 'no_geolocation' }]],
  ],
  [
    'a deleted address',
    () => checkout.trackCheckoutDeleteAddress('11'),
    [['checkout_delete_address', { addressId: '11' }]],
    [['CheckoutDeleteAddress', { addressId: '11' }]],
    [['CheckoutDeleteAddress', '11', undefined]],
    [['checkout_delete_address', { addressId: '11' }]],
  ],
  [
    'a submitted address form that was opened from a map location',
    () => checkout.trackSubmitAddressFormViaGeolocation({ address: home }),
    [['address_form_via_geolocation_submit', undefined]],
    [['AddressFormViaGeolocationSubmit', undefined]],
    [['AddressFormViaGeolocationSubmit', undefined, undefined]],
    [['address_form_via_geolocation_submit', { address: home }]],
  ],
])('each service receives the expected events for %s', async (_what, act, toFirebase, toMoEngage, toAdjust, toTarvik) => {
  // Compares complete lists, so an additional, missing or reordered event fails the row. `toEqual`
  // treats a field that is undefined like a missing one: `{ addressId: undefined }` also matches
  // `{}`.
  expect(await getLoggedEvents(act)).toEqual({
    firebase: toFirebase,
    moengage: toMoEngage,
    adjust: toAdjust,
    tarvik: toTarvik,
  });
});

test('events for Tarvik include the customer and the app version, and a failed request is ignored', async () => {
  // The ID and the token set here must come back in the request below, as `customerId` and in the
  // `Authorization` header.
  appData.setUserInfo({ id: 9 });
  appData.setTarvikAuthToken('secret');
  // Rejects the next request only; later ones resolve again. The action must still finish
  // normally, as the funnel doesn't wait for the reply.
  post.mockRejectedValueOnce(new Error('down'));
  // This step has no fields of its own, so the request shows just what is added to each event.
  await getLoggedEvents(() => map.trackMapDrag());
  // The default value prevents an error in the destructuring if no request was made. `request` is
  // then undefined, and the next expectation fails with a clear message.
  const [[request] = []] = post.mock.calls;
  // Checks only the listed options, so the request may contain others.
  expect(request).toMatchObject({
    baseURL: expect.stringMatching(/customer-app\/events$/),
    ignorePostDataFormatting: true,
    headers: { 'content-type': 'application/json', Authorization: 'Bearer secret' },
  });
  // Unlike the check above, this one covers the whole body, so a new field in the Tarvik events
  // must be added here as well. There is no `payload` because JSON drops it when it is undefined.
  expect(JSON.parse(JSON.stringify(request?.postData))).toEqual({
    medium: 'android',
    appId: '',
    appVersion: expect.stringMatching(/^\d/),
    cpVersion: '0',
    customerId: 9,
    eventName: 'address_map_drag',
    exp_name: '',
    exp_variant: '',
  });
});
