/*
 * Accepts the analytics events of the app, checks them strictly and records them in a session. The
 * tables of known events are built once at load time and map each event name to the payload fields
 * it may have. A request passes through the content type check, JSON parsing and `validateEvent`
 * before anything is recorded, so a rejected event leaves no trace in the session. A new event or
 * payload field must be added to the tables first, or the request fails.
 */
import { bearerTokenOf, InvalidRequest } from '../requests';
import { recordEvent, sessionOf, sessionOfToken, type ShopApp } from '../session';

/** The payload fields that each event may have, by the name of the event. */
type EventFields = Record<string, readonly string[]>;

/**
 * Splitting at whitespace lets the lists below span several lines, and `filter(Boolean)` drops the
 * empty strings at their ends. All names in a call get the same fields: `events('a b', 'x')` gives
 * `{ a: ['x'], b: ['x'] }`.
 */
const events = (names: string, ...payloadFields: string[]): EventFields =>
  Object.fromEntries(
    names
      .split(/\s+/)
      .filter(Boolean)
      .map((name) => [name, payloadFields]),
  );

/** Events of the address screens. During checkout, the app adds the prefix "checkout_" to their names. */
const addressSteps: EventFields = {
  ...events(`
    view_address_auto_complete_page aac_location_requested aac_location_granted aac_location_denied
    acc_select_existing_address acc_search_input_click acc_click_usemycurrent_location
    acc_autodetect_nearest_address acc_autodetect_serviceable_location`),
  ...events('acc_search_result_select acc_search_history_select', 'placeId'),
  ...events('acc_autodetect_not_serviceable', 'country', 'city', 'pincode', 'locality', 'lat', 'lng'),
  ...events(`
    view_address_map_page address_map_drag address_map_locateme_btn address_map_search_btn
    address_map_change_address_btn address_map_continue_btn address_map_point_not_serviceable
    address_map_add_geotag_in_missing_addrs address_map_confirm_non_serviceable_location
    address_map_no_location_permission address_map_permission_granted
    address_map_permission_never_ask_again_android address_map_no_location_service`),
  ...events(
    'address_map_validation_popup_view address_map_validation_popup_accept_btn address_map_validation_popup_reject_btn',
    'pincode',
    'locality',
    'lat',
    'lng',
  ),
  ...events('map_tile_server_failure', 'primaryProvider', 'fallbackProvider', 'primaryUrl'),
  ...events(`
    quick_address_select_btn quick_address_viewall_btn quick_address_enable_geolocation
    quick_address_search_btn quick_address_use_current_location_btn`),
  ...events('view_bottomsheet_quick_address_select', 'address'),
};

/**
 * Each address step is known under two names with the same fields, such as
 * `acc_search_result_select` and `checkout_acc_search_result_select`. Names that are written out
 * with the prefix below, such as `checkout_edit_address`, exist only in that form. If a name
 * occurred twice, the last entry would win.
 */
const knownEvents: EventFields = {
  ...addressSteps,
  ...Object.fromEntries(Object.entries(addressSteps).map(([name, payloadFields]) => [`checkout_${name}`, payloadFields])),
  ...events('view_onboarding_page onboarding_login_skip onboarding_login_phone_no_input'),
  ...events('onboarding_login_cta_request_otp onboarding_login_country_switch', 'country'),
  ...events(`
    view_not_serviceable_page not_serviceable_try_another_location not_serviceable_click_accounts_btn
    need_geolocation_correction_home_page view_home_page view_delivery_options_screen
    view_checkout_address_list click_checkout_change_address`),
  ...events('view_home_page_once navigate_to_home', 'address'),
  ...events('change_address checkout_edit_address checkout_select_address', 'before_address', 'after_address'),
  ...events(
    `address_before_checkout checkout_add_new_address checkout_address_confirm_success checkout_view_address_form
    checkout_geolocation_failed checkout_geolocation_success address_form_via_geolocation
    address_form_via_geolocation_map_view address_form_via_geolocation_submit`,
    'address',
  ),
  ...events('checkout_address_confirm_fail', 'address', 'reason'),
  ...events('checkout_press_edit_address checkout_delete_address', 'addressId'),
};

/**
 * All of these are required, because a missing field has the type "undefined" and fails the string
 * check. Empty strings pass.
 */
const STRING_FIELDS = ['medium', 'appId', 'appVersion', 'cpVersion', 'eventName', 'exp_name', 'exp_variant'];
/**
 * `customerId` and `payload` aren't among the string fields because the ID may also be a number
 * and the payload is an optional object.
 */
const FIELDS = new Set([...STRING_FIELDS, 'customerId', 'payload']);

type JsonObject = Record<string, unknown>;
/**
 * `typeof` returns "object" for null and arrays too, so both are excluded explicitly.
 */
const isObject = (value: unknown): value is JsonObject => typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Throws at the first problem, so the message names one field even if several are wrong. The
 * checks of the payload come last because they need the fields of the known event.
 */
function validateEvent(event: unknown): { eventName: string; payload: JsonObject } {
  if (!isObject(event)) throw new InvalidRequest('an event must be an object');
  const unknownField = Object.keys(event).find((field) => !FIELDS.has(field));
  if (unknownField) throw new InvalidRequest(`unknown field "${unknownField}" of an event`);
  const invalidField = STRING_FIELDS.find((field) => typeof event[field] !== 'string');
  if (invalidField) throw new InvalidRequest(`"${invalidField}" of an event must be a string`);
  if (!['string', 'number'].includes(typeof event.customerId)) throw new InvalidRequest('an event without "customerId"');
  const eventName = String(event.eventName);
  // `Object.hasOwn` keeps inherited names such as "toString" from passing as known events.
  const payloadFields = Object.hasOwn(knownEvents, eventName) ? knownEvents[eventName] : undefined;
  if (!payloadFields) throw new InvalidRequest(`unknown event "${eventName}"`);
  // A missing or null payload counts as empty, so every known event may come without one.
  const payload = event.payload ?? {};
  if (!isObject(payload)) throw new InvalidRequest(`payload of "${eventName}" must be an object`);
  // Only extra fields are rejected. Missing fields and the types of values aren't checked:
  // `checkout_address_confirm_fail` passes with just a `reason`, but not with a `city`.
  const unknownPayloadField = Object.keys(payload).find((field) => !payloadFields.includes(field));
  if (unknownPayloadField) throw new InvalidRequest(`"${eventName}" has no payload field "${unknownPayloadField}"`);
  return { eventName, payload };
}

export function eventRoutes(app: ShopApp) {
  app.post('/customer-app/events', async (c) => {
    // Comparing only the start allows a suffix such as "; charset=utf-8". A missing header is
    // rejected as well.
    if (!c.req.header('content-type')?.startsWith('application/json')) throw new InvalidRequest('an event must be sent as JSON');
    // Turns the parser's error into an `InvalidRequest`, like the other invalid input here.
    const body: unknown = await c.req.json().catch(() => {
      throw new InvalidRequest('invalid JSON in an event');
    });
    const { eventName, payload } = validateEvent(body);
    // Accept events without a token, because the app may send its first events before it has received a token.
    recordEvent(sessionOfToken(bearerTokenOf(c)) ?? sessionOf(c), 'tarvik', eventName, payload);
    return c.json({ status: 'success' });
  });
}
