import { plans } from './data/plans';
import { payOutPredictions } from './game';
import { activeMembership } from './membership';
import { cents, priceIn, sumOf } from './money';
import { ErrorResponse } from './requests';
import { sessionOf, type Session, type ShopContext } from './session';
import type { Customer } from './customer-session';
import { balanceOf, coinsText } from './wallet';
import { hasWelcomeOffer } from './welcome-offer';

/** Returns the signed-in customer. A guest gets an error that asks for a sign-in. */
export function customerOf(c: ShopContext): Customer {
  const { customer } = sessionOf(c);
  if (!customer) throw new ErrorResponse('Please login to continue', { logged_in: '0' });
  payOutPredictions(customer);
  return customer;
}

/** The answers to "How did you hear about us?". */
const REFERRAL_SOURCES = [
  { val: 'friend', label: 'A friend' },
  { val: 'street', label: 'Poster or billboard' },
  { val: 'search', label: 'Web search' },
  { val: 'other', label: 'Other' },
];

const dateText = (date: string) => new Date(`${date}T12:00:00`).toLocaleDateString('en-GB', { day: 'numeric', month: 'long' });

/** Returns the fields about an active membership. */
function memberRecord(customer: Customer) {
  const membership = activeMembership(customer);
  if (!membership) return {};
  const { plan, end, saved } = membership;
  return {
    eligible_for_free_shipping: 1,
    free_shipping_subscription: [{ product_id: plan, end_at: end }],
    subscription_messages: {
      savings: {
        free_delivery_savings: { amount: saved.delivery, short_message: 'Free delivery' },
        cashback_savings: { amount: cents(saved.cashback), short_message: 'Cashback', source_type: 'cashback' },
        total_savings: { amount: sumOf(Object.values(saved)), short_message: 'Saved', message: 'You saved {amount} so far' },
      },
      expiry: { expiry_message: `Your membership ends on ${dateText(end)}` },
    },
  };
}

/** Returns the plan that a former member can renew. */
export function renewalOffer({ country, customer }: Session) {
  const plan = customer?.membership && !activeMembership(customer) && plans.find(({ id }) => id === customer.membership?.plan);
  return plan ? { product_id: plan.id, name: plan.name, price: priceIn(country, plan.price) } : undefined;
}

/** Returns the customer data for the responses of init, sign-in and customer/info. */
export function customerRecord(session: Session) {
  const { customer } = session;
  if (!customer) return { logged_in: 0 };
  const coins = balanceOf(customer, 'kelmerit');
  const renewal = renewalOffer(session);
  return {
    logged_in: 1,
    id: customer.id,
    kdpc: `DAILY${customer.id}`,
    name: customer.name,
    email: customer.email,
    mobile: customer.mobile,
    token: customer.token,
    utoken: customer.utoken,
    new_user: hasWelcomeOffer(customer) ? 1 : 0,
    eligible_for_free_shipping: hasWelcomeOffer(customer) ? 1 : 0,
    ...memberRecord(customer),
    sms_subscription_status: customer.wantsSms ? '1' : '0',
    subscribed_to_newsletter: customer.wantsNewsletter ? 1 : 0,
    native_info: { language: customer.language, place: customer.homeTown },
    referral_source: { ...(!customer.referralSource && { get: 1 }), options: REFERRAL_SOURCES },
    ...(renewal && { re_subscription_info: renewal }),
    ...(hasWelcomeOffer(customer) && { offer: { info: 'Welcome! Delivery is free on your first three orders' } }),
    ...(session.flags.shop_popup === 'upgrade' && { is_vip_upgraded_to_orvane: true }),
    ...(coins > 0 && { kelmerit_message_v2: `You have <b>${coinsText(coins)}</b>` }),
  };
}
