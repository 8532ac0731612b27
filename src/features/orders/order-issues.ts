import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { fieldsOf } from '@/core/records/response-fields';
import { asStringifiedOrEmpty, asId, asListOf, asRecord, asFlag, asText, type Reader } from '@/core/records/readers';
import { isRecord, type Id, type Flag } from '@/core/records/server-values';
import { rejectIfCustomerChanged } from '@/state/customer';

import { getFormattedOrderDate, orderPath } from './order-rules';

export const ReportIssueAction = { OPEN: 'open', UPDATE: 'update', CLOSED: 'closed', RE_OPEN: 'reopen', REFUND: 'refund' } as const;

export interface ReportedIssue {
  topicId: string;
  title: string;
  message: string;
  reportedDate: string;
  ticketNumber: string;
  action_performed: string;
  reportedText: string;
  issueDescription: string;
}
export interface HelpTopic {
  topic_id: Id;
  title?: string;
  action?: string;
  sub_heading?: string;
  message?: string;
  show_track_order_button?: Flag;
}

const asReportedIssue = asRecord<Omit<ReportedIssue, 'topicId'>>({
  title: asStringifiedOrEmpty,
  message: asStringifiedOrEmpty,
  reportedDate: asStringifiedOrEmpty,
  ticketNumber: asStringifiedOrEmpty,
  action_performed: asStringifiedOrEmpty,
  reportedText: asStringifiedOrEmpty,
  issueDescription: asStringifiedOrEmpty,
});

const timeOf = ({ reportedDate }: ReportedIssue): number => new Date(reportedDate).getTime() || 0;

/** Reads the reported issues, sorted from oldest to newest. The response is an object that contains each issue under its topic ID. */
const asReports: Reader<{ hash: string; reportedIssues: ReportedIssue[] }> = (value) => {
  // Without any reports, the server may send an empty array instead of an object.
  if (!isRecord(value) && !(Array.isArray(value) && !value.length)) return undefined;
  const reports = Object.entries(value).flatMap(([topicId, record]) => {
    const issue = Number(topicId) ? asReportedIssue(record) : undefined;
    return issue ? [{ ...issue, topicId }] : [];
  });
  return { hash: asStringifiedOrEmpty(fieldsOf(value).hash) ?? '', reportedIssues: [...reports].sort((a, b) => timeOf(a) - timeOf(b)) };
};

const asIssues = asRecord(
  {
    submitted_issues: asReports,
    help_topics: asListOf(
      asRecord<HelpTopic>(
        { topic_id: asId, title: asText, action: asText, sub_heading: asText, message: asText, show_track_order_button: asFlag },
        ['topic_id'],
      ),
    ),
  },
  ['submitted_issues'],
);

export const getOrderIssuesApi = async (orderId: string) =>
  Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: `/getOrderIssues${orderPath(orderId)}`, params: { v: 3 }, read: asIssues });

export const useOrderIssuesQuery = ({ orderId }: { orderId: string }) =>
  useQuery({
    queryKey: [Queries.ORDER_ISSUES, orderId],
    async queryFn() {
      const { submitted_issues, help_topics = [] } = await rejectIfCustomerChanged(getOrderIssuesApi(orderId));
      return { ...submitted_issues, helpTopics: help_topics };
    },
  });

interface IssueComment {
  created?: string;
  done_by_staff?: Flag;
  body?: string;
}

export const getIssueComments = ({ ticketNumber }: { ticketNumber: string }) =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/getIssueComments',
    params: { ticket_number: ticketNumber },
    read: asRecord({
      ticket_status: asText,
      comments: asListOf(asRecord<IssueComment>({ created: asText, done_by_staff: asFlag, body: asText })),
    }),
  });

const COMMENTS_CACHE_MS = 60_000;
export const useGetIssueCommentsQuery = ({ ticketNumber }: { ticketNumber: string }) =>
  useQuery({
    queryKey: [Queries.ISSUE_COMMENTS, ticketNumber],
    queryFn: () => rejectIfCustomerChanged(getIssueComments({ ticketNumber })),
    enabled: ticketNumber !== '',
    staleTime: COMMENTS_CACHE_MS,
    gcTime: COMMENTS_CACHE_MS,
  });

const STATUS_TEXTS: Record<string, string> = {
  [ReportIssueAction.UPDATE]: 'has been updated on',
  [ReportIssueAction.CLOSED]: 'has been closed on',
  [ReportIssueAction.RE_OPEN]: 'reopened on',
  [ReportIssueAction.REFUND]: 'refunded on',
};

export const getReportedDate = (date: string): string => getFormattedOrderDate({ date, dateFormat: 'MMM DD, YYYY' });

export const getIssueStatusInfo = ({
  actionPerformed,
  ticketNumber,
  updatedTime,
}: {
  actionPerformed: string;
  ticketNumber: string;
  updatedTime: string;
}) => `Issue #${ticketNumber} ${STATUS_TEXTS[actionPerformed] ?? 'reported on'} ${updatedTime}`;
