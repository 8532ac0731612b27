import { getReportError, getReportIssueConfig } from './report-issue';

const EMPTY = { ticked: [], comment: '', product: '', label: '' };
const FULL = { ticked: ['3'], comment: 'The fish was not fresh', product: 'fish.png', label: 'label.png' };
const [MISSING, POOR] = ['SELECT_PRODUCT_ITEM', 'select_product_item_with_product_image_and_label_upload_and_textarea'];
const [TICK, TELL] = ['Please select order item', 'Please tell us more about the issue'];

test.each([
  ['missing goods need no words', MISSING, { ...EMPTY, ticked: ['3'] }, ''],
  ['somebody must say which', MISSING, EMPTY, TICK],
  ['a few letters tell nothing', POOR, { ...FULL, comment: '  not fresh      ' }, TELL],
  ['the label is missing', POOR, { ...FULL, label: '' }, 'Please upload product label image'],
  ['all is there', POOR, FULL, ''],
  ['a topic that the app does not know yet takes words', 'A_NEW_ONE', { ...EMPTY, comment: FULL.comment }, ''],
])('getReportError: %s', (_, action, draft, gap) => {
  const config = getReportIssueConfig({ action });
  expect(getReportError(config, draft, config.lines !== undefined)).toBe(gap);
});
