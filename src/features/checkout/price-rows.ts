import { AppStrings } from '@/core/app-strings';

import type { PayableReview } from './order-review';
import type { BreakupCharge } from './order-review-model';
import type { PaymentMethod } from './payment-methods';

const { SUB_TOTAL, SURCHARGE } = AppStrings.orderReview;

export interface PriceRow {
  name: string;
  amount: string;
  /** The amount before a discount. Shown with a strikethrough if it is higher than `amount`. */
  actualAmount?: string;
  /** A note about tax, shown next to the name. */
  taxLabel?: string;
  subText?: string;
  description?: string;
  isBold?: boolean;
  /** True for store credit and wallet. */
  isCredit?: boolean;
}

export interface Membership {
  isMember: boolean;
  planTitle: string;
  /** Explains the free shipping. Shown below the shipping charge. */
  message: string;
}

const amountOf = (value: unknown): number => Number(value) || 0;
const isZero = (value: unknown): boolean => amountOf(value) === 0;

function getSurcharge(method: PaymentMethod | null): number | null {
  const value = method?.surcharge?.value;
  return value ? amountOf(value) : null;
}

/** Returns the amount to pay, including the surcharge of the selected payment method. */
export function getTotal({ grandTotal }: PayableReview, method: PaymentMethod | null): string {
  const surcharge = getSurcharge(method);
  return surcharge === null ? grandTotal : (amountOf(grandTotal) + surcharge).toFixed(2);
}

const chargeRow = (charge: BreakupCharge, isFreeForMember: boolean, message: string): PriceRow => ({
  name: charge.label,
  amount: charge.price,
  actualAmount: charge.actual_price,
  description: charge.description,
  subText: isFreeForMember && charge.id === 'shipping' && isZero(charge.price) ? message : '',
});

function getShippingRow(review: PayableReview, { isMember, message }: Membership): PriceRow[] {
  const { shippingLabel: name, shippingCharge, planPrice, hasMiscItemAdded, miscItemTotalAmount, isVirtualProductOnlyPurchase } = review;
  if (!name || isVirtualProductOnlyPurchase) return [];
  if (planPrice === null) return [{ name, amount: String(shippingCharge), subText: isMember ? message : '' }];
  // A plan makes shipping free. This row then shows the price of the add-ons instead, so that the rows add up to the total.
  return [{ name, amount: hasMiscItemAdded ? String(miscItemTotalAmount) : '0', subText: message }];
}

function getSurchargeRow(method: PaymentMethod | null): PriceRow[] {
  const surcharge = getSurcharge(method);
  return surcharge === null ? [] : [{ name: method?.surcharge?.label || SURCHARGE, amount: surcharge.toFixed(2) }];
}

function getCreditRows({ kelcoin, storecredit }: PayableReview): PriceRow[] {
  return [kelcoin, storecredit].flatMap((credit) => {
    const value = amountOf(credit?.value);
    if (!credit || !value) return [];
    const amount = `${value > 0 ? '-' : ''}${Math.abs(value).toFixed(2)}`;
    return [{ name: credit.label ?? '', amount, description: credit.tnc, isCredit: true }];
  });
}

const titledRow = (entry: { title: string; value: string } | null): PriceRow[] =>
  entry ? [{ name: entry.title, amount: entry.value }] : [];

/** Returns the rows above the total: all of them, and those that stay visible while the bill is collapsed. */
export function getPriceRows(
  review: PayableReview,
  member: Membership,
  method: PaymentMethod | null,
  isPriceInclusiveOfTax: boolean,
): { all: PriceRow[]; collapsed: PriceRow[]; isTogglable: boolean } {
  const { breakupCharges, isVirtualProductOnlyPurchase: hasOnlyPlan, cartTotal, planPrice } = review;
  const isFreeForMember = member.isMember || (planPrice !== null && !hasOnlyPlan && !review.hasMiscItemAdded);
  const hasNoCharges = (isZero(review.shippingCharge) || !review.shippingLabel) && breakupCharges.every(({ price }) => isZero(price));
  const shipping = getShippingRow(review, member);
  const surcharge = getSurchargeRow(method);
  const discount = titledRow(review.discount);
  const credits = getCreditRows(review);
  const charges = (message: string) => breakupCharges.map((charge) => chargeRow(charge, member.isMember, message));
  const products: PriceRow[] =
    amountOf(cartTotal) > 0
      ? [
          {
            name: SUB_TOTAL,
            amount: cartTotal,
            isBold: true,
            taxLabel: review.isIncludesTax && isPriceInclusiveOfTax ? review.taxLabel : '',
          },
        ]
      : [];
  const plan: PriceRow[] = planPrice ? [{ name: member.planTitle, amount: String(planPrice) }] : [];
  return {
    all: [...products, ...charges(member.message), ...plan, ...shipping, ...surcharge, ...discount, ...titledRow(review.tax), ...credits],
    collapsed: [...(isFreeForMember && hasNoCharges ? [...charges(''), ...shipping, ...surcharge] : []), ...discount, ...credits],
    isTogglable: review.togglePriceDetails && !hasOnlyPlan && (!isFreeForMember || Boolean(review.tax) || !hasNoCharges),
  };
}
