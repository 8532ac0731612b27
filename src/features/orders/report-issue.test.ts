import { getReportError, getReportIssueConfig } from './report-issue';

const EMPTY = { ticked: [], comment: '', product: '', label: '' };
const FULL = { ticked: ['3'], comment: 'The fish was not fresh', product: 'fish.png', label: 'label.png' };
const [MISSING, POOR] = ['SELECT_PRODUCT_ITEM', 'select_product_item_with_product_image_and_label_upload_and_textarea'];
const [TICK, TELL] = ['Please select order item', 'Please tell us more about the issue'];

test.each([
  ['accepts missing items without a comment', MISSING, { ...EMPTY, ticked: ['3'] }, ''],
  ['requires a selected item', MISSING, EMPTY, TICK],
  ['rejects a comment that is too short', POOR, { ...FULL, comment: '  not fresh      ' }, TELL],
  ['requires a photo of the product label', POOR, { ...FULL, label: '' }, 'Please upload product label image'],
  ['accepts a complete report', POOR, FULL, ''],
  ['accepts a comment alone for an unknown help topic', 'A_NEW_ONE', { ...EMPTY, comment: FULL.comment }, ''],
])('getReportError %s', (_, action, draft, gap) => {
  const config = getReportIssueConfig({ action });
  expect(getReportError(config, draft, config.lines !== undefined)).toBe(gap);
});
