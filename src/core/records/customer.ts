import { asAmount, asAnything, asBoolean, asId, asListOf, asRecord, asFlag, asText } from './readers';
import type { Amount, Id, Flag } from './server-values';

interface Saving {
  amount?: Amount;
  short_message?: string;
  source_type?: string;
  message?: string;
}

/** The customer, or a guest if `logged_in` is off. The session itself is stored in a cookie. */
export interface CustomerInfo {
  logged_in?: Flag;
  /** On if the phone number has no account yet. The response then contains no customer. */
  continue_to_register?: Flag;
  id?: Id;
  name?: string;
  email?: string;
  mobile?: string;
  /** The access token for Tarvik, the service for locations and riders. */
  token?: string;
  /** The token that identifies the customer to the product catalogue. */
  utoken?: string;
  new_user?: Flag;
  eligible_for_free_shipping?: Flag;
  /** Hides the saved cards on the account screen. */
  hide_saved_card?: Flag;
  subscribed_to_newsletter?: Flag;
  subscribed_to_newsletter_btn_text?: string;
  /** The question how the customer heard about the company. It is only shown if `get` is on. */
  referral_source?: { get?: Flag; options?: unknown[] } | null;
  /** 1 if the customer receives offers by SMS. */
  sms_subscription_status?: Amount;
  subscription_messages?: {
    expiry?: { expiry_message?: string } | null;
    savings?: { free_delivery_savings?: Saving; cashback_savings?: Saving; total_savings?: Saving };
  } | null;
  /** The membership plan that is offered to a former member. */
  re_subscription_info?: unknown;
  offer?: { info?: string } | null;
  /** A message about the wallet. Replaces `kelmerit_message`. */
  kelmerit_message_v2?: string;
  kelmerit_message?: string;
  /** The promo code for KLV Daily. */
  kdpc?: string;
  /** The customer's own language and place of origin. */
  native_info?: { language?: string; place?: string } | null;
  /** The customer's memberships. */
  free_shipping_subscription?: { product_id?: Id; end_at?: string }[] | null;
  is_vip_upgraded_to_orvane?: boolean;
}

const asSaving = asRecord<Saving>({ amount: asAmount, short_message: asText, source_type: asText, message: asText });

const asMessages = asRecord({
  expiry: asRecord({ expiry_message: asText }),
  savings: asRecord({ free_delivery_savings: asSaving, cashback_savings: asSaving, total_savings: asSaving }),
});

export const asCustomer = asRecord<CustomerInfo>({
  // Unlike `asFlag`, rejects a text that isn't a number. Otherwise, an invalid value would count as signed in.
  logged_in: (value) => (typeof value === 'boolean' ? value : asAmount(value)),
  continue_to_register: asFlag,
  id: asId,
  name: asText,
  email: asText,
  mobile: asText,
  token: asText,
  utoken: asText,
  new_user: asFlag,
  eligible_for_free_shipping: asFlag,
  hide_saved_card: asFlag,
  subscribed_to_newsletter: asFlag,
  subscribed_to_newsletter_btn_text: asText,
  referral_source: asRecord({ get: asFlag, options: asListOf(asAnything) }),
  sms_subscription_status: asAmount,
  // The server sends an empty object as an array. Otherwise, the field would count as missing, and a refetch of the customer
  // would keep the previous messages.
  subscription_messages: (value) => asMessages(Array.isArray(value) ? {} : value),
  re_subscription_info: asAnything,
  offer: asRecord({ info: asText }),
  kelmerit_message_v2: asText,
  kelmerit_message: asText,
  kdpc: asText,
  native_info: asRecord({ language: asText, place: asText }),
  free_shipping_subscription: asListOf(asRecord({ product_id: asId, end_at: asText })),
  is_vip_upgraded_to_orvane: asBoolean,
});
