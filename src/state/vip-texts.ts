import { mapValues } from 'es-toolkit/object/mapValues';
import { atom } from 'jotai';

import { AppStrings, interpolate } from '@/core/app-strings';
import { useAtomValue } from '@/core/atoms';
import { trimPriceZeros, formatCompactPrice } from '@/core/product-service';
import type { ActiveSubscription } from '@/core/records/plan';
import { isRecord, type Amount, type Flag } from '@/core/records/server-values';

import { appDataReadAtom, usePriceText, useVipConfig } from './app-init';
import { useGetSubscriptionProductInCart } from './cart';
import { FREE_SHIPPING, useActiveSubscriptions, useHasMembership, useIsVipResubscription } from './subscription';
import { useGetSelectedVipPlan } from './vip-config';

const { VIP, orderReview } = AppStrings;

/** For each label: its key in the configuration, its default text, and whether it contains the brand name. */
const LABELS = {
  brandName: ['brand_name', 'Orvane'],
  subscribeNow: ['subscribe_now', VIP.SUBSCRIBE_NOW],
  viewBenefits: ['view_benefits', VIP.VIEW_BENEFITS],
  buy: ['buy', VIP.BUY],
  delete: ['delete', VIP.DELETE],
  changePlan: ['change_plan', VIP.CHANGE_PLAN],
  addToCart: ['add_to_cart', VIP.ADD_TO_CART],
  continueShopping: ['continue_shopping', VIP.CONTINUE_SHOPPING],
  extendNow: ['extend_now', VIP.EXTEND],
  becomeMemberAgain: ['become_member_again', VIP.BECOME_VIP_AGAIN, true],
  becomeMember: ['become_member', VIP.BECOME_A_VIP, true],
  extendPrivileges: ['extend_privileges', VIP.EXTEND_NOW, true],
  enjoyBenefits: ['enjoy_benefits', VIP.ENJOY_FREE_DELIVERY_BENEFITS],
  savingsLabel: ['savings_label', VIP.VIP_SAVINGS, true],
  subscriptionTitle: ['subscription_title', orderReview.VIP_SUBSCRIPTION, true],
  addSubscriptionLabel: ['add_subscription_label', 'Add', true],
  termsConditions: ['terms_conditions', VIP.VIP_TC, true],
  oneDay: ['one_day', VIP.ONE_DAY],
  days: ['days', VIP.DAYS],
  planExpiringIn: ['plan_expiring_in', 'Plan expiring in'],
  planExpiresIn: ['plan_expires_in', ' Plan expires in'],
  planNotAvailable: ['plan_not_available', VIP.SUBSCRIPTION_PLAN_NOT_AVAILABLE],
  noPlanToDelete: ['no_plan_to_delete', VIP.NO_PLAN_ADDED_TO_DELETE],
  greeting: ['greeting', VIP.HI],
  choosePlan: ['choose_plan', VIP.CHOOSE_YOUR_PLAN],
  termsApply: ['terms_apply', VIP.T_AND_C],
  benefitMessage: ['cashback_message_template', ''],
  // `{amount}` is replaced when the text is rendered for a cart item.
  cartBenefitMessage: ['cart_cashback_message', '{brand} cashback: {amount}', true],
  add: ['add', VIP.ADD],
  regularPrice: ['regular_price', VIP.REGULAR_PRICE],
  discountType: ['discount_type', VIP.CASHBACK_SUFFIX],
  planInCart: ['plan_already_in_cart', VIP.PLAN_ALREADY_IN_CART],
  purchaseAgain: ['purchase_again', VIP.PURCHASE_AGAIN],
} as const satisfies Record<string, readonly [key: string, defaultText: string, namesBrand?: true]>;

type SubscriptionLabels = Record<keyof typeof LABELS | 'andYouGet' | 'knowMore', string>;

const readLabel = (configured: unknown, key: string, defaultText: string): string =>
  isRecord(configured) && configured[key] ? String(configured[key]) : defaultText;

/** Returns the texts about the membership. `hasMembership` is also true if a membership plan is in the cart. */
export function getSubscriptionLabels(configured: unknown, hasMembership: boolean): SubscriptionLabels {
  const read = (key: string, defaultText: string) => readLabel(configured, key, defaultText);
  const brand = read(...LABELS.brandName);
  const labels = mapValues(LABELS, ([key, defaultText, namesBrand]) => {
    const text = read(key, defaultText);
    return namesBrand ? interpolate(text, { brand }) : text;
  });
  return {
    ...labels,
    andYouGet: hasMembership ? read('and_you_get', VIP.AND_YOU_GET) : read('unlock', VIP.UNLOCK),
    knowMore: VIP.KNOW_MORE,
  };
}

/** The labels from the server. The two atoms below cache the final texts, because many components use them. */
const configuredAtom = atom((get) => get(appDataReadAtom)?.subscription_plans?.labels);
const memberLabelsAtom = atom((get) => getSubscriptionLabels(get(configuredAtom), true));
const otherLabelsAtom = atom((get) => getSubscriptionLabels(get(configuredAtom), false));

export function useSubscriptionLabels(): SubscriptionLabels {
  return useAtomValue(useHasMembership() ? memberLabelsAtom : otherLabelsAtom);
}

/** Replaces each "{{price}}" or "{{plan_name}}", in upper or lower case. */
export const fillDoubleBraces = (template: unknown, name: 'price' | 'plan_name', value: string): string =>
  typeof template === 'string' ? template.replace(new RegExp(`\\{\\{${name}\\}\\}`, 'gi'), () => value) : '';

/** Returns the text about the member benefit of a product. Reads only this label, because product lists call the hook for many products. */
export function useSubscriptionBenefitMessage({ benefitAmount }: { benefitAmount?: Amount | null }): string {
  const priceText = usePriceText(formatCompactPrice);
  const template = readLabel(useVipConfig()?.labels, ...LABELS.benefitMessage);
  return benefitAmount ? interpolate(template, { amount: priceText(benefitAmount) }) : '';
}

interface AdvertContent {
  title?: string;
  subtitle?: string;
  active?: Flag;
  /** For the order success screen. */
  content?: string;
}

const nullIfEmpty = (record: unknown): Record<string, unknown> | null =>
  isRecord(record) && Object.keys(record).length > 0 ? record : null;

/**
 * Returns the advert for the membership. `placement` is "menu", "home", "cart", "review" or "success". While a membership plan is
 * in the cart, the advert is the same everywhere.
 */
export function useSubscriptionAdContent(placement: string): AdvertContent | null {
  const config = useVipConfig();
  const planLine = useGetSubscriptionProductInCart();
  const { selectedVipPlan } = useGetSelectedVipPlan(String(planLine?.entity_id ?? ''));
  const isResubscription = useIsVipResubscription();
  if (!config) return null;
  if (planLine && selectedVipPlan) {
    const advert = nullIfEmpty(config.subscription_in_cart) as typeof config.subscription_in_cart;
    if (!advert) return null;
    const { title, body, active } = advert;
    return { title, subtitle: fillDoubleBraces(body, 'plan_name', selectedVipPlan.name), active };
  }
  const content = nullIfEmpty(config.content);
  const adverts = nullIfEmpty(isResubscription ? content?.resubscription : content?.subscription);
  return (nullIfEmpty(adverts?.[placement]) as AdvertContent | null) ?? null;
}

export function useVipOrderSavings(amount: Amount | null | undefined): string {
  const config = useVipConfig();
  const priceText = usePriceText(trimPriceZeros);
  return config && amount ? fillDoubleBraces(config.savings_text, 'price', priceText(amount)) : '';
}

export function useVipBannerSavingsMessage(): string {
  const saved = useVipConfig()?.saved_shipping_amount;
  const advert = useSubscriptionAdContent('success');
  const priceText = usePriceText(trimPriceZeros);
  return saved && advert ? fillDoubleBraces(advert.content, 'price', priceText(saved)) : '';
}

const DAY_MS = 86_400_000;
const startOfDay = (date: string): number => new Date(`${date.slice(0, 10)}T00:00:00`).getTime();

/** Returns the remaining and the total number of days of the membership. `remainingDays` is 1 if it ends today or tomorrow. */
export function getMembershipExpiry(subscriptions: ActiveSubscription[], now: number) {
  const last = subscriptions.findLast(({ subscription_type }) => subscription_type === FREE_SHIPPING);
  if (!last?.start_at || !last.end_at) return { remainingDays: null, totalDays: null };
  const end = startOfDay(last.end_at);
  return {
    remainingDays: Math.ceil((end - now) / DAY_MS) || 1,
    totalDays: (end - startOfDay(last.start_at)) / DAY_MS,
  };
}

export function useVipExpiryInfo() {
  const { oneDay, days } = useSubscriptionLabels();
  const expiry = getMembershipExpiry(useActiveSubscriptions(), Date.now());
  const { remainingDays } = expiry;
  const expiresIn = remainingDays === null ? null : remainingDays === 1 ? oneDay : `${remainingDays} ${days}`;
  return { ...expiry, expiresIn };
}
