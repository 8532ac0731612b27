import type { Amount, Id, Switch } from './server-values';

export interface SubscriptionPlan {
  /** The virtual product under which the plan is sold. */
  productId: Id;
  name: string;
  price: Amount;
  mrp: Amount;
  subText: string;
}

export interface ActiveSubscription {
  subscription_type?: string;
  start_at?: string;
  end_at?: string;
  savings?: Amount;
}

export interface ResubscriptionPlan {
  product_id: Id;
  name?: string;
  price?: Amount;
  profit?: string;
}

/** The membership's configuration, as the server sends it. */
export interface VipConfig {
  is_v2?: Switch;
  active?: Switch;
  title?: string;
  plans?: { product_id: Id; name?: string; price?: Amount; mrp?: Amount; subtext?: string }[] | null;
  old_vip_products?: Id[] | null;
  active_subscription?: { product_id?: string } | null;
  resubscription_plan?: ResubscriptionPlan | null;
  can_extend_subscription?: Switch;
  extend_subscription?: { days?: Amount } | null;
  active_subscriber_benefits?: unknown[] | null;
  benefits?: unknown[] | null;
  show_banner_on_home?: Switch;
  home_intro_banner?: string;
  subscription_checkout_message?: string;
  saved_shipping_amount?: Amount;
  savings_text?: string;
  subscription_in_cart?: { title?: string; body?: string; active?: Switch } | null;
  tnc?: string;
  notice?: string;
  styles?: Record<string, unknown>;
  assets?: Record<string, string | undefined>;
  /** Texts that only some screens read. */
  [field: string]: unknown;
}
