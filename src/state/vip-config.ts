import { mapValues } from 'es-toolkit/object/mapValues';
import { atom } from 'jotai';
import { useCallback, useMemo } from 'react';

import { createSelectorHook, createValueHook } from '@/core/atoms';
import type { SubscriptionPlan, VipConfig } from '@/core/records/plan';
import { isRecord, recordsOf, type Amount, type Id } from '@/core/records/server-values';
import { staticFile } from '@/core/static-files';

import { appDataReadAtom } from './app-init';
import { useIsGCC } from './location-info';

type Config = VipConfig | null | undefined;

/** Checks whether the server has sent a membership configuration. */
export const isConfigured = (config: Config): config is VipConfig => isRecord(config) && Object.keys(config).length > 0;

/** The membership configuration. The hooks below cache the values that they derive from it, because many product cards use them. */
const configAtom = atom((get) => get(appDataReadAtom)?.subscription_plans ?? null);
const select = <Selected>(selector: (config: VipConfig | null) => Selected) => createSelectorHook(configAtom, selector);

function getSubscriptionPlans(config: VipConfig | null): SubscriptionPlan[] | null {
  const plans = recordsOf(config?.plans);
  if (!plans.length) return null;
  return plans.map((plan) => ({
    productId: plan.product_id,
    name: plan.name ?? '',
    price: plan.price ?? '',
    mrp: plan.mrp ?? '',
    subText: plan.subtext ?? '',
  }));
}

const nullIfEmpty = <Content extends object>(content: Content | null | undefined): Content | null =>
  content && Object.keys(content).length ? content : null;
const NO_STYLES: Record<string, unknown> = {};

export const useIsVipEnabled = select((config) => isConfigured(config) && Boolean(config.active));
export const subscriptionPlansReadAtom = atom((get) => getSubscriptionPlans(get(configAtom)));
export const useSubscriptionPlans = createValueHook(subscriptionPlansReadAtom);
export const useSubscriptionPlanProductIds = select((config) => (getSubscriptionPlans(config) ?? []).map((plan) => String(plan.productId)));
export const useOldSubscriptionPlanProductIds = select((config) => (config?.old_vip_products ?? []).map(String));
export const useFirstSubscriptionPlan = select((config) => getSubscriptionPlans(config)?.[0] ?? null);

export const useActiveVipBenefits = select((config) => nullIfEmpty(config?.active_subscriber_benefits));
export const useSubscriptionFaq = select((config) => nullIfEmpty(config?.benefits));
export const useVipBannerInHomeScreen = select((config) => Boolean(config?.show_banner_on_home));
export const useVipHomeIntroBannerUrl = select((config) => config?.home_intro_banner || '');
export const useSubscriptionCheckoutMessage = select((config) =>
  config ? config.subscription_checkout_message || 'You have Free Shipping Subscription' : '',
);
export const useSubscriptionPlanTC = select((config) => config?.tnc || '');
const useTermsSetting = select((config) => config && (config.tnc_url ?? ''));
/** Returns the URL of the membership terms, or an empty string if there is no membership configuration. */
export function useSubscriptionTcUrl(): string {
  const configured = useTermsSetting();
  const defaultPath = useIsGCC() ? 'klv-orvane/tnc-ae.html' : 'klv-orvane/tnc.html';
  return configured === null ? '' : configured || staticFile(defaultPath);
}
export const useVipNotice = select((config) => config?.notice || '');
export const useSubscriptionPlanStyles = select((config) => config?.styles || NO_STYLES);
export const useVipSavedShippingAmount = select((config) => config?.saved_shipping_amount || 0);
export const useVipTitle = select((config) => (config ? config.title || '' : null));

interface SelectedPlan {
  selectedVipPlan: SubscriptionPlan | undefined;
  title: string;
}

export function useGetSelectedVipPlan(id: string) {
  const plans = useSubscriptionPlans();
  const title = useVipTitle();
  const getSelectedVipPlan = useCallback(
    (productId: Id): SelectedPlan | null => {
      if (!plans || title === null || !productId) return null;
      return { selectedVipPlan: plans.find((plan) => String(plan.productId) === productId), title };
    },
    [plans, title],
  );
  const selected = getSelectedVipPlan(id);
  return { selectedVipPlan: selected?.selectedVipPlan ?? null, title: selected?.title ?? null, getSelectedVipPlan };
}

/** Returns the plan of the customer's current membership. If this plan is no longer sold, returns only the title of the membership. */
export const useActiveVipSubscriptionPlan = select((config) => {
  if (!isConfigured(config) || !Object.keys(config.active_subscription ?? {}).length) return null;
  const activeId = config.active_subscription?.product_id;
  const plan = getSubscriptionPlans(config)?.find(({ productId }) => String(productId) === activeId);
  return { ...plan, title: config.title || '' };
});

const ICONS = 'images/mobile/icons';
/** For each image: its key in the configuration, and the path of the default image. */
const ASSETS = {
  logo: ['logo', `${ICONS}/klv_orvane.png`],
  logoSmall: ['logo_small', 'images/orvane/orvane-animation-64.webp'],
  offersImage: ['offers', `${ICONS}/orvane_offer.png`],
  purchaseBanner: ['purchase_banner', `${ICONS}/orvane_purchase_banner.jpg`],
  emptyBanner: ['empty_banner', `${ICONS}/empty_banner.png`],
  planAddedToCart: ['plan_added_to_cart', `${ICONS}/orvane_plan_added_to_cart.png`],
  sheetHeader: ['popup_header', `${ICONS}/orvane_pop_up_header.png`],
  screenHeader: ['screen_header', `${ICONS}/orvane_screen_header_cashback.png`],
  upgradePopup: ['orvane_upgrade_popup', `${ICONS}/orvane_upgrade_cashback.jpeg`],
} as const;
type Assets = Record<keyof typeof ASSETS, string>;

const useConfiguredAssets = select((config) => config?.assets);
export function useSubscriptionAssets(): Assets {
  const configured = useConfiguredAssets();
  return useMemo(() => mapValues(ASSETS, ([key, path]) => configured?.[key] || staticFile(path)), [configured]);
}

const MIN_SAVINGS = 5;
const MIN_SAVINGS_IN_INDIA = 10;

/** Checks whether the customer has paid so much for shipping that the app should advertise the membership. */
export function useCanShowVipSavingsBanner(order: { shippingChanges?: Amount; shippingDiscount?: Amount }): boolean {
  const minimum = useIsGCC() ? MIN_SAVINGS : MIN_SAVINGS_IN_INDIA;
  if (!Number(order.shippingChanges)) return false;
  return Number(order.shippingChanges) - Number(order.shippingDiscount || 0) >= minimum;
}
