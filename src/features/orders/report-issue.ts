import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { asRecord, asFlag, asText } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { rejectIfCustomerChanged } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import type { OrderItem } from './order-details';

const texts = AppStrings.orderIssue;

/** The fields of the form for a help topic. */
interface IssueForm {
  /** Whether the selected items are reported as missing or as of poor quality. If undefined, the form offers no items. */
  items?: 'missing' | 'poor';
  showInputField?: boolean;
  /** One photo, with a preview before the report is sent, or two photos: of the product and of its label. */
  photos?: 'one' | 'two';
  showSubmitButton?: boolean;
}
const NOTES: IssueForm = { showInputField: true, showSubmitButton: true };
const FORMS: Record<string, IssueForm> = {
  NOTES,
  SELECT_PRODUCT_ITEM_AND_IMAGE_UPLOAD_AND_TEXTAREA: { items: 'poor', showInputField: true, photos: 'one', showSubmitButton: true },
  SELECT_PRODUCT_ITEM_WITH_PRODUCT_IMAGE_AND_LABEL_UPLOAD_AND_TEXTAREA: {
    items: 'poor',
    showInputField: true,
    photos: 'two',
    showSubmitButton: true,
  },
  SELECT_PRODUCT_ITEM: { items: 'missing', showSubmitButton: true },
  INFO: {},
  CANCEL: {},
};
export const getReportIssueConfig = ({ action = '' }: { action?: string }): IssueForm => FORMS[action.toUpperCase()] ?? NOTES;

const MINIMUM_COMMENT = 16;
export const hasMinimumCommentChar = (comment: string): boolean => comment.trim().length >= MINIMUM_COMMENT;

/** What the customer has filled in. */
interface IssueDraft {
  /** IDs of the selected products. */
  selectedIds: readonly string[];
  comment: string;
  product: string;
  label: string;
}

/** Returns the first validation error, or an empty string. */
export function getReportError(
  { items, photos }: IssueForm,
  { selectedIds, comment, product, label }: IssueDraft,
  hasItems: boolean,
): string {
  if (hasItems && !selectedIds.length) return texts.PLEASE_SELECT_ORDER_ITEM;
  if (items !== 'missing' && !hasMinimumCommentChar(comment)) return texts.PLEASE_TELL_USE_MORE_ABOUT_THE_ISSUE;
  if (photos !== 'two') return '';
  if (!product) return texts.PLEASE_UPLOAD_PRODUCT_IMAGE;
  return label ? '' : texts.PLEASE_UPLOAD_LABEL_IMAGE;
}

interface IssueReport {
  orderId: string;
  topicId: Id;
  topicTitle: string;
  message?: string;
  missingItems?: OrderItem[];
  poorItems?: OrderItem[];
  imageUrl?: string;
  labelImageUrl?: string;
  customerAction: 'ticket' | 'update' | 'closed' | 'reopen';
  ticketNumber?: string;
}

/** Returns the parameters in the order that the server expects. Leaves out optional parameters that are empty. */
export function generateOrderIssueParams(report: IssueReport): Record<string, unknown> {
  const { orderId, topicId, topicTitle, missingItems = [], poorItems = [] } = report;
  const more = {
    poor_items: poorItems.length ? JSON.stringify(poorItems.map((item) => ({ ...item, poor: true }))) : '',
    missing_items: missingItems.length ? JSON.stringify(missingItems.map((item) => ({ ...item, missing: true }))) : '',
    message: report.message,
    poor_image_url: report.imageUrl,
    poor_image_label_url: report.labelImageUrl,
    ticket_no: report.ticketNumber,
    customer_action: report.customerAction,
  };
  return {
    v: 2,
    issue_type: topicTitle,
    order_id: orderId,
    topic_id: topicId,
    source: 'app',
    ...Object.fromEntries(Object.entries(more).filter(([, value]) => value)),
  };
}

const asReportResponse = asRecord({ show_message_in_app: asFlag, title: asText, text: asText });
export type ReportResponse = NonNullable<ReturnType<typeof asReportResponse>>;

export const submitOrderIssueApi = (report: IssueReport) =>
  Api.post({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/submitOrderIssue',
    postData: generateOrderIssueParams(report),
    read: asReportResponse,
  });

export const submitOrderIssueMutation = mutationOptions({
  async mutationFn(report: IssueReport) {
    const [error, response] = await to(rejectIfCustomerChanged(submitOrderIssueApi(report)));
    // Refetch after an error, too: the server may have created the ticket anyway, and a second tap would create another one.
    const refresh = to(queryClient.invalidateQueries({ queryKey: [Queries.ORDER_ISSUES, report.orderId] }));
    if (error) throw error;
    await refresh;
    return response;
  },
});
export const useSubmitOrderIssueMutation = () => useMutation(submitOrderIssueMutation);
