import { asAmount, asAnything, asId, asListOf, asMapOf, asRecord, asFlag, asText } from './readers';
import type { Amount, Id, Flag } from './server-values';

export interface SubscriptionPlan {
  /** ID of the virtual product that adds the plan to the cart. */
  productId: Id;
  name: string;
  price: Amount;
  /** The regular price. */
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
  /** What the customer saves with this plan, as HTML. */
  profit?: string;
}

interface Article {
  title?: string;
  body?: string;
}

/** The membership configuration from the server. */
export interface VipConfig {
  /** The app ignores the configuration unless this is `true`. */
  is_v2?: Flag;
  /** On if the company offers memberships. */
  active?: Flag;
  title?: string;
  plans?: { product_id: Id; name?: string; price?: Amount; mrp?: Amount; subtext?: string }[] | null;
  /** IDs of plans that are no longer available. */
  old_vip_products?: Id[] | null;
  /** The plan of the customer's current membership. */
  active_subscription?: { product_id?: string } | null;
  /** The plan that is offered to a former member. */
  resubscription_plan?: ResubscriptionPlan | null;
  can_extend_subscription?: Flag;
  /** A membership can be extended only during its last `days` days. */
  extend_subscription?: { days?: Amount } | null;
  active_subscriber_benefits?: { title?: string; benefits?: Article[] } | null;
  /** Frequently asked questions. */
  benefits?: { title?: string; list?: Article[] } | null;
  show_banner_on_home?: Flag;
  home_intro_banner?: string;
  subscription_checkout_message?: string;
  /** The shipping charge that a member saves. */
  saved_shipping_amount?: Amount;
  savings_text?: string;
  /** The advert while a plan is in the cart. */
  subscription_in_cart?: { title?: string; body?: string; active?: Flag } | null;
  tnc?: string;
  /** The URL of the membership terms. */
  tnc_url?: string;
  notice?: string;
  styles?: Record<string, unknown>;
  assets?: Record<string, string | undefined>;
  /** Other texts, such as `labels` and `content`. `asVipConfig` doesn't check them. */
  [field: string]: unknown;
}

export const asActiveSubscription = asRecord<ActiveSubscription>(
  { subscription_type: asText, start_at: asText, end_at: asText, savings: asAmount },
  ['subscription_type'],
);

const asResubscriptionPlan = asRecord<ResubscriptionPlan>({ product_id: asId, name: asText, price: asAmount, profit: asText }, [
  'product_id',
]);

const asArticles = asListOf(asRecord<Article>({ title: asText, body: asText }));

export const asVipConfig = asRecord<VipConfig>({
  is_v2: asFlag,
  active: asFlag,
  title: asText,
  plans: asListOf(
    asRecord<NonNullable<VipConfig['plans']>[number]>({ product_id: asId, name: asText, price: asAmount, mrp: asAmount, subtext: asText }, [
      'product_id',
    ]),
  ),
  old_vip_products: asListOf(asId),
  active_subscription: asRecord({ product_id: asText }),
  resubscription_plan: asResubscriptionPlan,
  can_extend_subscription: asFlag,
  extend_subscription: asRecord({ days: asAmount }),
  active_subscriber_benefits: asRecord({ title: asText, benefits: asArticles }),
  benefits: asRecord({ title: asText, list: asArticles }),
  show_banner_on_home: asFlag,
  home_intro_banner: asText,
  subscription_checkout_message: asText,
  saved_shipping_amount: asAmount,
  savings_text: asText,
  subscription_in_cart: asRecord({ title: asText, body: asText, active: asFlag }),
  tnc: asText,
  tnc_url: asText,
  notice: asText,
  styles: asMapOf(asAnything),
  assets: asMapOf(asText),
});
