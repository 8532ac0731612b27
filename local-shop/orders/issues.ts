import { customerOf } from '../customer-record';
import { toIsoDateTime } from '../date-time';
import { escaped } from '../pictures/svg';
import { ErrorResponse, formOf, InvalidRequest, parseJson, queryOf } from '../requests';
import type { ShopApp, ShopContext } from '../session';
import { isDelivered, orderOf, ordersOf } from './list';
import type { Issue, Order } from './purchase';

type Topic = { topic_id: string; title: string; action: string; sub_heading: string; message?: string; show_track_order_button?: 1 };

const AFTER_DELIVERY: Topic[] = [
  { topic_id: '4', title: 'Missing items', action: 'SELECT_PRODUCT_ITEM', sub_heading: 'Select the missing items' },
  {
    topic_id: '5',
    title: 'Poor quality',
    action: 'SELECT_PRODUCT_ITEM_AND_IMAGE_UPLOAD_AND_TEXTAREA',
    sub_heading: 'Select the items and add a photo',
  },
  {
    topic_id: '6',
    title: 'Wrong product',
    action: 'SELECT_PRODUCT_ITEM_WITH_PRODUCT_IMAGE_AND_LABEL_UPLOAD_AND_TEXTAREA',
    sub_heading: 'Add a photo of the product and a photo of its label',
  },
];
const ON_THE_WAY: Topic[] = [
  {
    topic_id: '9',
    title: 'Where is my order?',
    action: 'INFO',
    sub_heading: '',
    message: 'You can follow your order live on the map.',
    show_track_order_button: 1,
  },
  { topic_id: '10', title: 'Cancel order', action: 'CANCEL', sub_heading: 'We refund what you have paid' },
];
const OTHER: Topic[] = [{ topic_id: '12', title: 'Something else', action: 'NOTES', sub_heading: 'Tell us in your own words' }];

const topicsOf = (order: Order) => [...(isDelivered(order) ? AFTER_DELIVERY : ON_THE_WAY), ...OTHER];

const issueRecord = ({ title, description, at, ticket, action }: Issue) => ({
  title,
  message: '',
  reportedDate: toIsoDateTime(at),
  ticketNumber: ticket,
  action_performed: action,
  reportedText: 'We will call you within 24 hours',
  issueDescription: description,
});

let lastTicket = 88_000;

/** Returns the names of the selected products from a JSON list. */
function productNamesIn(json: string): string[] {
  if (!json) return [];
  const items = parseJson(json);
  if (!Array.isArray(items) || items.some((item) => typeof item?.name !== 'string'))
    throw new InvalidRequest(`not a list of products: ${json}`);
  return items.map(({ name }) => name);
}

const REPORT_FIELDS = [
  'poor_items',
  'missing_items',
  'message',
  'poor_image_url',
  'poor_image_label_url',
  'ticket_no',
  'customer_action',
] as const;
type Report = Record<(typeof REPORT_FIELDS)[number], string>;

/** Returns a report as HTML. What the customer has written is escaped. */
function commentHtml({ message, poor_image_url: photo, poor_image_label_url: label }: Report, names: string[]): string {
  const photos = [photo, label].flatMap((list) => list.split(',')).filter((url) => /^https?:\/\//.test(url));
  return [names.join(', '), message, ...photos]
    .filter(Boolean)
    .map((line) => `<p>${escaped(line)}</p>`)
    .join('');
}

function openIssue(order: Order, topic: Topic, report: Report) {
  const names = [...productNamesIn(report.missing_items), ...productNamesIn(report.poor_items)];
  if (topic.action.startsWith('SELECT') && !names.length) throw new ErrorResponse('Please select order item');
  const now = Date.now();
  lastTicket += 1;
  order.issues[topic.topic_id] = {
    ticket: String(lastTicket),
    title: topic.title,
    description: [names.join(', '), report.message].filter(Boolean).join(': '),
    at: now,
    action: 'open',
    comments: [
      { at: now, isStaff: false, body: commentHtml(report, names) },
      { at: now, isStaff: true, body: '<p>We are sorry about this. We will look into it and call you within 24 hours.</p>' },
    ],
  };
}

const UPDATE_ACTIONS = ['update', 'closed', 'reopen'];

function updateIssue(order: Order, report: Report) {
  const issue = Object.values(order.issues).find(({ ticket }) => ticket === report.ticket_no);
  if (!issue) throw new ErrorResponse('Issue not found');
  if (!UPDATE_ACTIONS.includes(report.customer_action)) throw new InvalidRequest(`unknown action "${report.customer_action}"`);
  issue.action = report.customer_action;
  const body = commentHtml(report, []);
  if (body) issue.comments.push({ at: Date.now(), isStaff: false, body });
}

async function submitIssue(c: ShopContext) {
  const form = await formOf(c, ['v=2', 'issue_type', 'order_id', 'topic_id', 'source=app'], REPORT_FIELDS);
  const { order } = orderOf(c, form.order_id);
  if (form.customer_action !== 'ticket') {
    updateIssue(order, form);
    return c.json({ status: 'success' });
  }
  const topic = topicsOf(order).find(({ topic_id: id }) => id === form.topic_id);
  if (!topic) throw new ErrorResponse('This issue can no longer be reported for this order');
  if (order.issues[topic.topic_id]) throw new ErrorResponse('You have already reported this issue');
  openIssue(order, topic, form);
  return c.json({ status: 'success', show_message_in_app: '1', title: 'Thank you', text: 'We will get back to you within 24 hours.' });
}

export function issueRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/getOrderIssues/order_id/:id', (c) => {
    queryOf(c, ['v=3']);
    const { order } = orderOf(c);
    const reported = Object.entries(order.issues).map(([topic, issue]) => [topic, issueRecord(issue)]);
    return c.json({
      submitted_issues: { hash: order.secretKey, ...Object.fromEntries(reported) },
      help_topics: order.cancelledAt ? [] : topicsOf(order),
    });
  });

  app.post('/xmlconnect/customer/submitOrderIssue', submitIssue);

  app.get('/xmlconnect/customer/getIssueComments', (c) => {
    const { ticket_number: ticket } = queryOf(c, ['ticket_number']);
    const issue = ordersOf(customerOf(c))
      .flatMap(({ order }) => Object.values(order.issues))
      .find((each) => each.ticket === ticket);
    if (!issue) throw new ErrorResponse('Issue not found');
    return c.json({
      ticket_status: issue.action === 'closed' ? 'closed' : 'open',
      comments: issue.comments.map(({ at, isStaff, body }) => ({ created: toIsoDateTime(at), done_by_staff: isStaff ? '1' : '0', body })),
    });
  });
}
