import { phoneTime } from './clock';
import type { CustomerData, Membership } from './data/customers';
import { plans } from './data/plans';

type Member = Pick<CustomerData, 'membership'>;

const dayOf = (date: Date) => phoneTime(date).slice(0, 10);

/** Adds months to a date. If the resulting month is too short, returns its last day. */
function monthsFrom(day: string, months: number): string {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  const lastDay = new Date(year, month + months, 0).getDate();
  return dayOf(new Date(year, month - 1 + months, Math.min(date, lastDay)));
}

const monthsOf = (plan: string) => plans.find(({ id }) => id === plan)?.months ?? 0;

export const activeMembership = ({ membership }: Member, now = new Date()): Membership | undefined =>
  membership && membership.end >= dayOf(now) ? membership : undefined;

/** Starts a membership, or extends an active one. */
export function beginPlan(customer: Member, plan: string, now = new Date()): void {
  const current = activeMembership(customer, now);
  customer.membership = {
    plan,
    start: current?.start ?? dayOf(now),
    end: monthsFrom(current?.end ?? dayOf(now), monthsOf(plan)),
    saved: current?.saved ?? { delivery: 0, cashback: 0 },
  };
}

/** Takes back the months of a plan whose order was cancelled. */
export function undoPlan(customer: Member, plan: string): void {
  const { membership } = customer;
  if (!membership) return;
  const end = monthsFrom(membership.end, -monthsOf(plan));
  customer.membership = end > membership.start ? { ...membership, end } : undefined;
}
