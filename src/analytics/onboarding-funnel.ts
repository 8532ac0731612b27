import { pickBy } from 'es-toolkit/object/pickBy';

import type { Id } from '@/core/records/server-values';

import { AdjustAnalytics } from './adjust-events';
import { FirebaseAnalytics } from './firebase';
import { defaultAnalyticsFlow, isCheckoutFlow, withFlowPrefix } from './flow';
import { MoEngageAnalytics } from './moengage';
import { attempt } from './sdk-calls';
import { trackEventsInTarvikWithFlow } from './tarvik';

type Fields = Record<string, unknown>;
type Text = string | null | undefined;

/** Any address or location object. Only its ID is read, but some services receive the whole object. */
type Address = { entity_id?: Id } | null | undefined;

interface Flow {
  flow?: string;
}
interface Position {
  pincode?: Text;
  locality?: Text;
  lat?: Text;
  lng?: Text;
}
interface FoundPlace extends Position {
  country?: Text;
  city?: Text;
}
interface TileServerFailure {
  primaryProvider?: Text;
  fallbackProvider?: Text;
  primaryUrl?: Text;
}
interface AddressChange {
  currentAddress?: Address;
  previousAddress?: Address;
}

/** The fields of an onboarding event for Adjust, in addition to its name. */
interface AdjustDetails {
  source?: unknown;
  id?: unknown;
}

/** The fields of an event for each service, in addition to the event name. */
interface Details<Args extends unknown[]> {
  firebase?: (...args: Args) => Fields;
  moengage?: (...args: Args) => Fields;
  adjust?: (...args: Args) => AdjustDetails;
  tarvik?: (...args: Args) => Fields;
}

interface Step<Args extends unknown[]> extends Details<Args> {
  /** Event name for Firebase and Tarvik. */
  snakeName: string;
  /** Event name for MoEngage and Adjust. */
  pascalName: string;
  services: readonly (keyof Details<Args>)[];
}

const ALL = ['firebase', 'moengage', 'adjust', 'tarvik'] as const;
/** For steps that Firebase and MoEngage don't need. */
const ADJUST_AND_TARVIK = ['adjust', 'tarvik'] as const;

const step = <Args extends unknown[] = []>(
  snakeName: string,
  pascalName: string,
  details: Details<Args> = {},
  services: Step<Args>['services'] = ALL,
): Step<Args> => ({ snakeName, pascalName, services, ...details });

/** Returns the same fields for the three services that accept an object, and separate fields for Adjust. */
const toAll = <Args extends unknown[]>(fields: (...args: Args) => Fields, adjust: Details<Args>['adjust']) => ({
  firebase: fields,
  moengage: fields,
  tarvik: fields,
  adjust,
});

/** Returns an address as JSON. Null becomes the text "null", but undefined stays undefined. */
function stringifyAddress(address: Address): string | undefined {
  try {
    return JSON.stringify(address);
  } catch {
    return '';
  }
}

const idOf = (address: Address): unknown => address?.entity_id;
const joinWithCommas = (...values: Text[]): string => values.map((value) => value ?? '').join(',');

const country = toAll(
  (place: { country?: Text }) => ({ country: place.country }),
  (place) => ({ source: place.country }),
);

const validationPopup = toAll(
  ({ pincode, locality, lat, lng }: Position & Flow) => ({ pincode, locality, lat, lng }),
  ({ pincode, locality, lat, lng }) => ({ source: joinWithCommas(lat, lng), id: `$${joinWithCommas(locality, pincode)}` }),
);

const wholeAddress: Details<[{ address?: Address }]> = {
  adjust: ({ address }) => ({ source: stringifyAddress(address) }),
  tarvik: ({ address }) => ({ address }),
};

const addressChange: Details<[AddressChange]> = {
  adjust: ({ currentAddress, previousAddress }) => ({
    source: stringifyAddress(currentAddress),
    id: stringifyAddress(previousAddress),
  }),
  tarvik: ({ currentAddress, previousAddress }) => ({ after_address: currentAddress, before_address: previousAddress }),
};

const viaGeolocation: Details<[{ address?: Address }]> = { tarvik: ({ address }) => ({ address }) };

/** Creates a step that can belong to the onboarding or to the checkout, and whose event has no fields of its own. */
const flowStep = (snakeName: string, pascalName: string) => step<[Flow?]>(snakeName, pascalName);

const flowSteps = {
  addressAutoComplete: {
    trackViewPage: flowStep('view_address_auto_complete_page', 'ViewAddressAutoCompletePage'),
    trackRequestPermission: flowStep('aac_location_requested', 'AccLocationRequested'),
    trackPermissionGrant: flowStep('aac_location_granted', 'AccLocationGranted'),
    trackPermissionDeny: flowStep('aac_location_denied', 'AccLocationDenied'),
    trackSelectExistingAddress: flowStep('acc_select_existing_address', 'AccSelectExistingAddress'),
    trackSearchInputClick: flowStep('acc_search_input_click', 'AccSearchInputClick'),
    trackSearchResultSelect: step(
      'acc_search_result_select',
      'AccSearchResultSelect',
      toAll(
        ({ placeId }: { placeId?: Text } & Flow) => ({ placeId }),
        ({ placeId }) => ({ id: placeId }),
      ),
    ),
    trackSearchHistorySelect: step(
      'acc_search_history_select',
      'AccSearchHistorySelect',
      toAll(
        ({ placeId }: { placeId?: Text } & Flow) => ({ placeId }),
        ({ placeId }) => ({ source: placeId }),
      ),
    ),
    trackClickUseCurrentLocation: flowStep('acc_click_usemycurrent_location', 'AccClickUserMyCurrentLocation'),
    trackAutoSelectNearestAddress: flowStep('acc_autodetect_nearest_address', 'AccAutoDetectNearestAddress'),
    trackAutoSelectServiceableLocation: flowStep('acc_autodetect_serviceable_location', 'AccAutoDetectServiceableLocation'),
    trackAutoDetectLocationNotServiceable: step(
      'acc_autodetect_not_serviceable',
      'AccAutoDetectNotServiceable',
      toAll(
        ({ country, city, pincode, locality, lat, lng }: FoundPlace & Flow) => ({
          country,
          city,
          pincode,
          locality,
          lat,
          lng,
        }),
        ({ country, city, pincode, locality, lat, lng }) => ({
          source: joinWithCommas(lat, lng),
          id: `$${joinWithCommas(locality, pincode, city, country)}`,
        }),
      ),
    ),
  },

  map: {
    trackViewPage: flowStep('view_address_map_page', 'ViewAddressMapPage'),
    trackMapDrag: flowStep('address_map_drag', 'AddressMapDrag'),
    trackClickLocateMe: flowStep('address_map_locateme_btn', 'AddressMapLocateMeBtn'),
    trackClickMapSearch: flowStep('address_map_search_btn', 'AddressMapSearchBtn'),
    trackClickChangeButton: flowStep('address_map_change_address_btn', 'AddressMapChangeAddressBtn'),
    trackMapContinueButton: flowStep('address_map_continue_btn', 'AddressMapContinueBtn'),
    trackNotServiceableMarker: flowStep('address_map_point_not_serviceable', 'AddressMapPointNotServiceable'),
    trackExistingAddressView: flowStep('address_map_add_geotag_in_missing_addrs', 'AddressMapAddGeotagInMissingAddrs'),
    trackViewAddressValidationPopup: step('address_map_validation_popup_view', 'AddressMapValidationPopupView', validationPopup),
    trackAddressValidationPopupConfirm: step(
      'address_map_validation_popup_accept_btn',
      'AddressMapValidationPopupAcceptBtn',
      validationPopup,
    ),
    trackAddressValidationPopupReject: step(
      'address_map_validation_popup_reject_btn',
      'AddressMapValidationPopupRejectBtn',
      validationPopup,
    ),
    trackConfirmNonServiceableLocation: flowStep('address_map_confirm_non_serviceable_location', 'AddressMapConfirmNonServiceableLocation'),
    trackNoLocationPermission: flowStep('address_map_no_location_permission', 'AddressMapNoLocationPermission'),
    trackPermissionGrant: flowStep('address_map_permission_granted', 'AddressMapPermissionGranted'),
    trackPermissionNeverAskAgainAndroid: flowStep(
      'address_map_permission_never_ask_again_android',
      'AddressMapPermissionNeverAskAgainAndroid',
    ),
    trackNoLocationService: flowStep('address_map_no_location_service', 'AddressMapNoLocationService'),
    trackTileServerFailure: step(
      'map_tile_server_failure',
      'map_tile_server_failure',
      toAll(
        ({ primaryProvider, fallbackProvider, primaryUrl }: TileServerFailure & Flow) => ({
          primaryProvider,
          fallbackProvider,
          primaryUrl,
        }),
        ({ primaryProvider, primaryUrl }) => ({ source: primaryProvider, id: primaryUrl }),
      ),
    ),
  },

  addressBottomSheet: {
    trackViewBottomSheet: step<[({ address?: Address } & Flow)?]>(
      'view_bottomsheet_quick_address_select',
      'ViewBottomsheetQuickAddressSelect',
      {
        adjust: (view) => ({ source: stringifyAddress(view?.address) }),
        tarvik: (view) => ({ address: view?.address }),
      },
    ),
    trackAddressSelect: flowStep('quick_address_select_btn', 'QuickAddressSelectBtn'),
    trackClickViewAllButton: flowStep('quick_address_viewall_btn', 'QuickAddressViewAllBtn'),
    trackClickEnableGeolocation: flowStep('quick_address_enable_geolocation', 'QuickAddressEnableGeolocation'),
    trackClickSearchButton: flowStep('quick_address_search_btn', 'QuickAddressSearchBtn'),
    trackClickUseCurrentLocation: flowStep('quick_address_use_current_location_btn', 'QuickAddressUseCurrentLocationBtn'),
  },
};

const fixedSteps = {
  landingPage: {
    trackViewPage: step('view_onboarding_page', 'ViewOnboardingPage'),
    trackClickSkipLogin: step('onboarding_login_skip', 'OnboardingLoginSkip'),
    trackClickPhoneInput: step('onboarding_login_phone_no_input', 'OnboardingLoginPhoneNoInput'),
    trackClickRequestOtp: step('onboarding_login_cta_request_otp', 'OnboardingLoginRequestOtp', country),
    trackClickSwitchCountry: step('onboarding_login_country_switch', 'OnboardingLoginSwitchCountry', country),
  },

  notServiceable: {
    trackViewPage: step('view_not_serviceable_page', 'ViewNotServiceablePage'),
    trackClickTryAnotherLocation: step('not_serviceable_try_another_location', 'NotServiceableTryAnotherLocation'),
    trackClickAccountButton: step('not_serviceable_click_accounts_btn', 'NotServiceableClickAccountsBtn'),
    trackGeolocationCorrection: step('need_geolocation_correction_home_page', 'NeedGeolocationCorrectionHomePage', {}, [
      'firebase',
      'moengage',
      'tarvik',
    ]),
  },

  checkpoint: {
    trackViewHomePage: step('view_home_page', 'ViewHomePage'),
    trackHomePageViewOnce: step<[Address]>('view_home_page_once', 'ViewHomePageOnce', {
      adjust: (address) => ({ source: stringifyAddress(address) }),
      tarvik: (address) => ({ address }),
    }),
    trackNavigateToHome: step<[{ address?: Address; oldAddress?: Address }]>('navigate_to_home', 'NavigateToHome', wholeAddress),
    trackAddressChange: step<[{ oldAddress?: Address; newAddress?: Address }]>(
      'change_address',
      'ChangeAddress',
      {
        adjust: ({ oldAddress, newAddress }) => ({
          source: stringifyAddress(newAddress),
          id: stringifyAddress(oldAddress),
        }),
        tarvik: ({ oldAddress, newAddress }) => ({ before_address: oldAddress, after_address: newAddress }),
      },
      ADJUST_AND_TARVIK,
    ),
  },

  checkout: {
    trackAddressBeforeCheckout: step('address_before_checkout', 'AddressBeforeCheckout', wholeAddress, ADJUST_AND_TARVIK),
    trackViewDeliveryOptionScreen: step('view_delivery_options_screen', 'ViewDeliveryOptionsScreen', {}, ADJUST_AND_TARVIK),
    trackViewCheckoutAddressList: step('view_checkout_address_list', 'ViewCheckoutAddressList', {}, ADJUST_AND_TARVIK),
    trackClickChangeAddress: step('click_checkout_change_address', 'ClickCheckoutChangeAddress', {}, ADJUST_AND_TARVIK),
    trackCheckoutAddNewAddress: step('checkout_add_new_address', 'CheckoutAddNewAddress', {
      ...wholeAddress,
      firebase: ({ address }) => ({ addressId: idOf(address) }),
      moengage: ({ address }) => pickBy({ addressId: idOf(address) }, Boolean),
    }),
    trackCheckoutEditAddress: step('checkout_edit_address', 'CheckoutEditAddress', addressChange, ADJUST_AND_TARVIK),
    trackCheckoutPressEditAddress: step<[string]>(
      'checkout_press_edit_address',
      'CheckoutPressEditAddress',
      { adjust: (addressId) => ({ source: addressId }), tarvik: (addressId) => ({ addressId }) },
      ADJUST_AND_TARVIK,
    ),
    trackCheckoutDeleteAddress: step(
      'checkout_delete_address',
      'CheckoutDeleteAddress',
      toAll(
        (addressId: string) => ({ addressId }),
        (addressId) => ({ source: addressId }),
      ),
    ),
    trackCheckoutAddressConfirmSuccess: step<[{ address?: Address }]>('checkout_address_confirm_success', 'CheckoutAddressConfirmSuccess', {
      firebase: ({ address }) => ({ addressId: idOf(address) }),
      moengage: ({ address }) => pickBy({ addressId: idOf(address) }, Boolean),
      adjust: ({ address }) => ({ source: idOf(address) }),
      tarvik: ({ address }) => ({ address }),
    }),
    trackCheckoutAddressConfirmFail: step<[{ address?: Address; reason?: Text }]>(
      'checkout_address_confirm_fail',
      'CheckoutAddressConfirmFail',
      {
        firebase: ({ address, reason }) => ({ addressId: idOf(address), reason }),
        moengage: ({ address, reason }) => pickBy({ addressId: idOf(address), reason }, Boolean),
        adjust: ({ address, reason }) => ({ source: idOf(address), id: reason }),
        tarvik: ({ address, reason }) => ({ address, reason }),
      },
    ),
    trackCheckoutSelectAddress: step('checkout_select_address', 'CheckoutSelectAddress', addressChange, ADJUST_AND_TARVIK),
    trackCheckoutViewAddressForm: step('checkout_view_address_form', 'CheckoutViewAddressForm', wholeAddress, ADJUST_AND_TARVIK),
    trackCheckoutGeoLocationFailed: step('checkout_geolocation_failed', 'CheckoutGeolocationFailed', wholeAddress, ADJUST_AND_TARVIK),
    trackCheckoutGeoLocationSuccess: step('checkout_geolocation_success', 'CheckoutGeolocationSuccess', wholeAddress, ADJUST_AND_TARVIK),
    trackViewAddressFormViaGeolocation: step('address_form_via_geolocation', 'AddressFormViaGeolocation', viaGeolocation),
    trackMapViewAfterAddressFormViaGeolocation: step(
      'address_form_via_geolocation_map_view',
      'AddressFormViaGeolocationMapView',
      viaGeolocation,
    ),
    trackSubmitAddressFormViaGeolocation: step('address_form_via_geolocation_submit', 'AddressFormViaGeolocationSubmit', viaGeolocation),
  },
};

const formatEventName = (name: string, flow: string): string => (isCheckoutFlow(flow) ? `Checkout${name}` : name);

function report<Args extends unknown[]>(event: Step<Args>, flow: string, args: Args): void {
  const send = {
    firebase: () => FirebaseAnalytics.trackEvent(withFlowPrefix(event.snakeName, flow), event.firebase?.(...args)),
    moengage: () => MoEngageAnalytics.trackEvent(formatEventName(event.pascalName, flow), event.moengage?.(...args)),
    adjust() {
      const details = event.adjust?.(...args);
      AdjustAnalytics.trackOnboardingEvents({
        content_name: withFlowPrefix(event.pascalName, flow),
        content_source: details?.source,
        content_id: details?.id,
      });
    },
    tarvik: () => trackEventsInTarvikWithFlow(event.snakeName, flow, event.tarvik?.(...args)),
  };
  attempt(() => event.services.forEach((service) => send[service]()));
}

type Section = Record<string, Step<never[]>>;
type OperationsOf<Steps> = {
  [Name in keyof Steps]: Steps[Name] extends Step<infer Args> ? (...args: Args) => void : never;
};

function operations<Steps>(steps: Steps, hasFlow: boolean): OperationsOf<Steps> {
  return Object.fromEntries(
    Object.entries(steps as Section).map(([name, event]) => [
      name,
      (...args: never[]) => {
        const [argument] = args as Flow[];
        report(event, (hasFlow && argument?.flow) || defaultAnalyticsFlow, args);
      },
    ]),
  ) as OperationsOf<Steps>;
}

const checkpoint = operations(fixedSteps.checkpoint, false);

/** Logs the steps of the onboarding, of later changes of the delivery location, and of the address selection at checkout. */
export const onboarding = {
  landingPage: operations(fixedSteps.landingPage, false),
  addressAutoComplete: operations(flowSteps.addressAutoComplete, true),
  map: operations(flowSteps.map, true),
  notServiceable: operations(fixedSteps.notServiceable, false),
  addressBottomSheet: operations(flowSteps.addressBottomSheet, true),
  checkpoint: {
    ...checkpoint,
    trackNavigateToHome({ address, oldAddress }: { address?: Address; oldAddress?: Address }): void {
      checkpoint.trackNavigateToHome({ address, oldAddress });
      if (idOf(address) !== idOf(oldAddress)) checkpoint.trackAddressChange({ oldAddress, newAddress: address });
    },
  },
  checkout: operations(fixedSteps.checkout, false),
};
