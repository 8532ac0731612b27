import dayjs from 'dayjs';

import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import type { ActiveOrder } from '@/state/active-orders';

export const ORDER_PENDING = 'pending';
export const ORDER_QUEUED = 'queued';
export const ORDER_CONFIRMED = 'confirmed';
export const ORDER_SHIPPED = 'shipped';
export const ORDER_DELIVERED = 'delivered';
export const ORDER_CANCELED = 'canceled';
export const PENDING_PAYMENT = 'Pending Payment';

/** How the shopper reads a status. */
export function getOrderStatus(status: string): string {
  const text = status.toLowerCase();
  if (text === 'pending_payment' || text === 'pending payment') return PENDING_PAYMENT;
  return text === ORDER_PENDING ? ORDER_CONFIRMED : text;
}

/** An order reads as on the page that opened it, unless it was cancelled since. */
export const getShownStatus = (status: string, knownToOpener: string): string =>
  status === ORDER_CANCELED ? status : knownToOpener || status;

export const getIsOrderTrackable = (activeOrders: readonly ActiveOrder[] | null, status: string, entityId: Id): boolean =>
  status.toLowerCase() !== ORDER_CANCELED && (activeOrders?.some((order) => String(order.entity_id) === String(entityId)) ?? false);

export const getIsOrderCancelable = (status: string): boolean => [ORDER_PENDING, ORDER_QUEUED].includes(status.toLowerCase());

/** Open while at least one whole day is left of so many days. */
export function isWithinDuration(date: string | undefined, days: number): boolean {
  return Boolean(date) && dayjs(date).add(days, 'day').diff(dayjs(), 'day') > 0;
}

export const getIsOrderIssueReportable = (status: string, createdAt: string, days: number): boolean =>
  status.toLowerCase() === ORDER_SHIPPED && isWithinDuration(createdAt, days);

const CALL_DAYS = 2;
export const canCallAboutOrder = (createdAt: string | undefined): boolean => isWithinDuration(createdAt, CALL_DAYS);

export function getFormattedOrderDate({
  date,
  dateFormat,
  hideTime = false,
}: {
  date?: string;
  dateFormat?: string;
  hideTime?: boolean;
}): string {
  const time = dayjs(date);
  if (!date || !time.isValid()) return '';
  return time.format(dateFormat ?? (hideTime ? 'DD MMM YYYY' : 'DD MMM YYYY [at] hh:mm A'));
}

/** A plan that was bought along stands behind the goods. */
export function withPlansLast<Item extends { entity_type?: unknown }>(items: readonly Item[]): Item[] {
  const isPlan = ({ entity_type }: Item) => entity_type === 'virtual';
  return [...items.filter((item) => !isPlan(item)), ...items.filter(isPlan)];
}

/** Ids from links reach the shop's paths: whatever else they hold is no id. */
export const isOrderId = (id: unknown): id is string => typeof id === 'string' && /^[\w-]+$/.test(id);

/** The end of the path of every call about one order. */
export function orderPath(orderId: string): string {
  if (!isOrderId(orderId)) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
  return `/order_id/${orderId}`;
}
