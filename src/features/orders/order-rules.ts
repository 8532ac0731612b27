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

/** Returns the displayed text for an order status from the server. */
export function getOrderStatus(status: string): string {
  const text = status.toLowerCase();
  if (text === 'pending_payment' || text === 'pending payment') return PENDING_PAYMENT;
  return text === ORDER_PENDING ? ORDER_CONFIRMED : text;
}

/** Returns the status that the previous screen showed. If that is empty, or the order was cancelled since then, returns `status`. */
export const getShownStatus = (status: string, statusOnPreviousScreen: string): string =>
  status === ORDER_CANCELED ? status : statusOnPreviousScreen || status;

export const getIsOrderTrackable = (activeOrders: readonly ActiveOrder[] | null, status: string, entityId: Id): boolean =>
  status.toLowerCase() !== ORDER_CANCELED && (activeOrders?.some((order) => String(order.entity_id) === String(entityId)) ?? false);

export const getIsOrderCancelable = (status: string): boolean => [ORDER_PENDING, ORDER_QUEUED].includes(status.toLowerCase());

/** Returns whether at least one full day remains of the period that starts at `date`. */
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

/** Moves membership plans to the end of the list, after the products. */
export function withPlansLast<Item extends { entity_type?: unknown }>(items: readonly Item[]): Item[] {
  const isPlan = ({ entity_type }: Item) => entity_type === 'virtual';
  return [...items.filter((item) => !isPlan(item)), ...items.filter(isPlan)];
}

/** Order IDs from deep links become part of request paths, so only letters, digits, "_" and "-" are allowed. */
export const isOrderId = (id: unknown): id is string => typeof id === 'string' && /^[\w-]+$/.test(id);

/** Returns the part of a request path that contains the order ID. Throws if the ID is invalid. */
export function orderPath(orderId: string): string {
  if (!isOrderId(orderId)) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
  return `/order_id/${orderId}`;
}
