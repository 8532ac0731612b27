import type { Amount, Id, Switch } from './server-values';

interface Saving {
  amount?: Amount;
  short_message?: string;
  source_type?: string;
  message?: string;
}

/** What the app knows of the signed-in customer; the login itself lives in the cookies. */
export interface CustomerInfo {
  logged_in?: Switch;
  id?: Id;
  name?: string;
  email?: string;
  mobile?: string;
  token?: string;
  utoken?: string;
  new_user?: Switch;
  eligible_for_free_shipping?: Switch;
  hide_saved_card?: Switch;
  subscribed_to_newsletter?: Switch;
  subscribed_to_newsletter_btn_text?: string;
  referral_source?: { get?: Switch; options?: unknown[] } | null;
  sms_subscription_status?: Amount;
  subscription_messages?: {
    expiry?: unknown;
    savings?: { free_delivery_savings?: Saving; cashback_savings?: Saving; total_savings?: Saving };
  } | null;
  re_subscription_info?: unknown;
  offer?: { info?: string } | null;
  kelmerit_message_v2?: string;
  kelmerit_message?: string;
  kdpc?: string;
  native_info?: { language?: string; place?: string } | null;
  /** The memberships that the customer holds. */
  free_shipping_subscription?: { product_id?: Id; end_at?: string }[] | null;
  is_vip_upgraded_to_orvane?: boolean;
}
