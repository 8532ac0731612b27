import { getReportError, getReportIssueConfig } from './report-issue';

const EMPTY = { selectedIds: [], comment: '', product: '', label: '' };
const FULL = { selectedIds: ['3'], comment: 'The fish was not fresh', product: 'fish.png', label: 'label.png' };
const [MISSING, POOR] = ['SELECT_PRODUCT_ITEM', 'select_product_item_with_product_image_and_label_upload_and_textarea'];
const [NO_ITEM, TOO_SHORT] = ['Please select order item', 'Please tell us more about the issue'];

test.each([
  ['accepts missing items without a comment', MISSING, { ...EMPTY, selectedIds: ['3'] }, ''],
  ['requires a selected item', MISSING, EMPTY, NO_ITEM],
  ['rejects a comment that is too short', POOR, { ...FULL, comment: '  not fresh      ' }, TOO_SHORT],
  ['requires a photo of the product label', POOR, { ...FULL, label: '' }, 'Please upload product label image'],
  ['accepts a complete report', POOR, FULL, ''],
  ['accepts a comment alone for an unknown help topic', 'A_NEW_ONE', { ...EMPTY, comment: FULL.comment }, ''],
])('getReportError %s', (_, action, draft, error) => {
  const config = getReportIssueConfig({ action });
  expect(getReportError(config, draft, config.items !== undefined)).toBe(error);
});
