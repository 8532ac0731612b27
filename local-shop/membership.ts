import type { CustomerData, Membership } from './data/customers';
import { plans } from './data/plans';
import { toDate } from './date-time';

type Member = Pick<CustomerData, 'membership'>;

const DAY = 86_400_000;

/** Adds months to a date. If the resulting month is too short, returns its last day. */
function addMonths(day: string, months: number): string {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  const lastDay = new Date(year, month + months, 0).getDate();
  return toDate(new Date(year, month - 1 + months, Math.min(date, lastDay)));
}

const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / DAY;

export const activeMembership = ({ membership }: Member, now = new Date()): Membership | undefined =>
  membership && membership.end >= toDate(now) ? membership : undefined;

/** Starts a membership, or extends an active one. Returns the number of days that the plan adds, for `shortenMembership()`. */
export function extendMembership(customer: Member, planId: string, now = new Date()): number {
  const current = activeMembership(customer, now);
  const previousEnd = current?.end ?? toDate(now);
  const end = addMonths(previousEnd, plans.find(({ id }) => id === planId)?.months ?? 0);
  customer.membership = {
    plan: planId,
    start: current?.start ?? toDate(now),
    end,
    saved: current?.saved ?? { delivery: 0, cashback: 0 },
  };
  return daysBetween(previousEnd, end);
}

/**
 * Takes back the days of a plan whose order was cancelled. Subtracting months instead could take too many days, because
 * months differ in length: three months from 30 November end on 28 February, and three months before that is 28 November.
 */
export function shortenMembership(customer: Member, days: number): void {
  const { membership } = customer;
  if (!membership) return;
  const end = new Date(Date.parse(membership.end) - days * DAY).toISOString().slice(0, 10);
  customer.membership = end > membership.start ? { ...membership, end } : undefined;
}
