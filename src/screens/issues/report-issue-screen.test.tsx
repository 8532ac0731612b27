import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { ReportIssueScreen } from './report-issue-screen';

const createdTimeStamp = new Date().toISOString();
const topics = [
  { topic_id: '5', title: 'Missing items', action: 'SELECT_PRODUCT_ITEM' },
  { topic_id: '10', title: 'Take it back', action: 'CANCEL' },
];
const report = { title: 'Poor quality', reportedDate: createdTimeStamp, ticketNumber: '88001', action_performed: 'open' };
const tap = (element: HTMLElement, times = 1) =>
  act(async () => {
    for (let time = 0; time < times; time += 1) fireEvent.click(element);
  });

test.each([
  { what: 'a new report', submitted: [], presses: ['Missing items', 'Pomfret'], last: 'submitButton', call: '/submitOrderIssue' },
  { what: 'the request to close a ticket', submitted: { 4: report }, presses: [], last: 'closeIssue', call: '/submitOrderIssue' },
  { what: 'the cancellation of the order', submitted: {}, presses: ['Take it back'], last: 'okButton', call: '/cancelOrder' },
])('a double tap sends $what only once', async ({ submitted, presses, last, call }) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(appDataWriteAtom, { data: { country: 'IN', is_report_issue_enabled: 1 }, merge: false });
  const { requestsTo } = await openScreen(ReportIssueScreen, 'Issues', {
    params: { orderId: '7001', createdTimeStamp },
    responses: {
      '/getOrderIssues/order_id/7001': { submitted_issues: submitted, help_topics: topics },
      '/orderDetails/order_id/7001': {
        order: { '@attributes': { number: '1', label: 'Order #1 - Shipped' } },
        ordered_items: { item: { '@attributes': { product_id: '3' }, name: 'Pomfret' } },
        report_issue_timelimit: '3',
      },
      '/getIssueComments': { ticket_status: 'open', comments: [] },
    },
  });
  for (const text of presses) await tap(await screen.findByText(text));
  await tap(await screen.findByTestId(last), 2);
  expect(requestsTo(call)).toHaveLength(1);
});
