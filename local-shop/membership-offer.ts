/*
 * Builds the membership data for the app: plans with prices in the session's currency, offer texts
 * for several screens, and answers to common questions. The session decides which optional parts
 * appear, namely the active plan and the renewal offer. Placeholders such as `{{price}}` and
 * `{brand}` are returned unfilled.
 */
import { DELIVERY_FEE } from './checkout/bill';
import { renewalOffer } from './customer-record';
import { plans } from './data/plans';
import { activeMembership } from './membership';
import { priceIn } from './money';
import { bannerUrl } from './pictures/image-urls';
import type { Session } from './session';

const offerCard = (title: string, subtitle: string) => ({ title, subtitle, active: 1 });

/**
 * These appear as the benefits of active subscribers. The `benefits` field of the response holds
 * the FAQs instead.
 */
const benefits = [
  { title: 'Free delivery', body: 'On every order, from all stores.' },
  { title: 'Member prices', body: 'Save on selected products. You get the difference back as OrvaneCash after the delivery.' },
  { title: 'Priority packing', body: 'We pack your orders first.' },
];

/** Returns the membership plans, the customer's active plan, and the texts about the membership. */
export function subscriptionPlans(session: Session, origin: string) {
  // The country sets the currency of the plan prices and the delivery fee. For a price of 180
  // rupees, `priceIn` gives 180 in India. In the UAE, 180 / 18 is 10, and the nearest price ending
  // in .50 or .90 is 9.9.
  const { country, customer } = session;
  // Undefined for guests and after the membership has ended. The spread below then adds nothing,
  // so the fields about the active plan are absent, not empty.
  const current = customer && activeMembership(customer);
  // The offer is copied into `resubscription_plan` if there is one. The `resubscription` texts are
  // returned in either case.
  const renewal = renewalOffer(session);
  // One card serves the menu, home, cart and review screens, so a change here shows in all four.
  // The same holds for `renew`.
  const join = offerCard('Become an Orvane member', 'Free delivery and cashback');
  const renew = offerCard('Come back to Orvane', 'Renew at your old price');
  return {
    is_v2: true,
    active: 1,
    title: 'Orvane',
    plans: plans.map(({ id, name, price, mrp, months }) => ({
      product_id: id,
      name,
      price: priceIn(country, price),
      mrp: priceIn(country, mrp),
      subtext: months > 3 ? '<b>Best value</b>' : 'Free delivery',
    })),
    old_vip_products: ['9000'],
    ...(current && { active_subscription: { product_id: current.plan }, can_extend_subscription: 1, extend_subscription: { days: 10 } }),
    ...(renewal && { resubscription_plan: { ...renewal, profit: 'Save on your <b>next order</b>' } }),
    saved_shipping_amount: priceIn(country, DELIVERY_FEE),
    savings_text: 'You save {{price}} with Orvane',
    subscription_in_cart: { title: 'Orvane is in your cart', body: '{{plan_name}} of free delivery, starting with this order', active: 1 },
    content: {
      subscription: {
        menu: join,
        home: join,
        cart: join,
        review: join,
        success: { content: 'You could have saved {{price}} on this order' },
      },
      resubscription: {
        menu: renew,
        home: renew,
        cart: renew,
        review: renew,
        success: { content: 'You could have saved {{price}} on this order' },
        banner: { title: 'Come back to Orvane', subtitle: 'Renew at your old price' },
      },
    },
    benefits: {
      title: 'FAQs',
      list: [
        { title: 'When does my plan start?', body: 'As soon as you have paid for it.' },
        { title: 'Does it renew automatically?', body: 'No. We will remind you 10 days before it ends.' },
        { title: 'Can I use it for several addresses?', body: 'Yes, for all addresses in your account.' },
      ],
    },
    active_subscriber_benefits: { title: 'Your benefits', benefits },
    show_banner_on_home: 1,
    home_intro_banner: bannerUrl(origin, 'orvane-offer'),
    subscription_checkout_message: 'Delivery is free with Orvane',
    notice: 'Your plan does not renew automatically.',
    labels: {
      brand_name: 'Orvane',
      subscription_title: '{brand} membership',
      become_member: 'Become an {brand} member',
      enjoy_benefits: 'Enjoy free delivery and more benefits',
      cashback_message_template: 'Get {amount} back',
    },
  };
}
