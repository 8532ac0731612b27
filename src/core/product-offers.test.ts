import { canShowOffer, filterProductOffers, getHighlightStyles, parseOfferTemplate } from './product-offers';
import {
  convertMinutesToHoursAndMinutes,
  convertTo24hoursFormat,
  formatTime,
  getCurrentTimeByRegion,
  parseTimeAsDateObject,
} from './time-format';

// 21:31 in India, 20:01 in the UAE, 16:01 in UTC.
const NOW = Date.parse('2026-12-22T16:01:00Z');
beforeEach(() => void jest.useFakeTimers({ now: NOW }));
afterEach(() => void jest.useRealTimers());

test('opening hours use the time zone of the country', () => {
  expect(getCurrentTimeByRegion({ region: 'IN' }).getHours()).toBe(21);
  expect(getCurrentTimeByRegion({ region: 'AE' }).getHours()).toBe(20);
  expect(getCurrentTimeByRegion({ region: '' }).getHours()).toBe(16);

  const now = getCurrentTimeByRegion({ region: 'IN' });
  expect(parseTimeAsDateObject('21,30', 'IN') < now).toBe(true);
  expect(parseTimeAsDateObject('21:32:00', 'IN') > now).toBe(true);
  for (const invalid of ['', null, 'soon', '9', '21,xx', '99,0']) {
    expect(parseTimeAsDateObject(invalid, '')).toEqual(now);
  }
});

test.each([
  ['21,30', '9:30 PM'],
  ['21:30', '9:30 PM'],
  ['21:30:59', '9:30 PM'],
  ['0,5', '12:05 AM'],
  ['12,0', '12:00 PM'],
  ['24,0', '12:00 AM'],
  ['', ''],
  [null, ''],
  ['noon', ''],
])('formats the time %j as %j', (time, text) => {
  expect(formatTime(time)).toBe(text);
});

test.each([
  ['9:30 PM', '21:30:00'],
  ['12:05 am', '00:05:00'],
  ['7:05', '07:05:00'],
  ['21:30:59', '21:30:00'],
  ['', null],
  ['25:00', null],
])('converts the time %j to %j on a 24-hour clock', (time, text) => {
  expect(convertTo24hoursFormat(time)).toBe(text);
});

test('converts minutes to hours and minutes', () => {
  expect(convertMinutesToHoursAndMinutes(135)).toEqual({ hours: 2, minutes: 15 });
});

test.each([
  ['shown without a time window', {}, true],
  ['shown after its start time', { start_time: '2026-12-22 21:30:59' }, true],
  ['hidden at its exact start time', { start_time: '2026-12-22 21:31:00' }, false],
  ['shown before its expiry time', { expire_time: '2026-12-22 21:31:01' }, true],
  ['hidden at its exact expiry time', { expire_time: '2026-12-22 21:31:00' }, false],
  ['hidden at its end time, even if it expires later', { end_time: '2026-12-22 21:31:00', expire_time: '2027-01-01 00:00:00' }, false],
  ['shown within its time window', { start_time: '2026-12-01', end_time: '2026-12-31' }, true],
  ['hidden if its time window is invalid', { start_time: 'today', end_time: '2026-12-31 00:00:00' }, false],
])('an offer is %s', (_what, offer, shows) => {
  expect(canShowOffer({ offer, countryCode: 'IN' })).toBe(shows);
  expect(canShowOffer({ offer, countryCode: '' })).toBe(false);
});

test.each([
  ['applies to its product', { product_id: [7] }, ['1'], true],
  ['applies to products of its category', { category_id: ['70'] }, ['1'], true],
  ['does not apply to an excluded product of its category', { exclude_product_id: [7], category_id: [70] }, ['1'], false],
  ['does not apply to its product in an excluded category', { exclude_category_id: ['70'], product_id: ['7'] }, ['1'], false],
  ['applies to a product of its store', { store_ids: [1] }, ['1', '2'], true],
  ['of a store does not apply to its product if only other stores have it', { store_ids: [3], product_id: [7] }, ['1'], false],
  ['of a store does not apply to its product if no store has it', { store_ids: [1], product_id: [7] }, [], false],
  ['applies to its product if the stores of the product are unknown', { store_ids: [1], product_id: [7] }, null, true],
  ['does not apply to any product if its lists are invalid', { product_id: '7', category_id: {} }, ['1'], false],
  ['does not apply to its product after its end time', { product_id: [7], end_time: '2026-12-01' }, ['1'], false],
])('an offer %s', (_what, offer, availabilities, applies) => {
  const offers = [offer as object, null as unknown as object];
  const request = { offers, productId: '7', categoryIds: [70], availabilities, countryCode: 'IN' };
  expect(filterProductOffers(request)).toEqual(applies ? [{ ...offer, offerParts: [] }] : []);
});

test('highlights the parts of an offer text between double braces', () => {
  const plain = (text: string) => ({ text, shouldHighlight: false });
  const marked = (text: string) => ({ text, shouldHighlight: true });
  expect(parseOfferTemplate('Get {{10% off}} with {{CARD}}')).toEqual([
    plain('Get '),
    marked('10% off'),
    plain(' with '),
    marked('CARD'),
    plain(''),
  ]);
  expect(parseOfferTemplate('{{All}}')).toEqual([plain(''), marked('All'), plain('')]);
  expect(parseOfferTemplate('Up {{to\n5}}')).toEqual([plain('Up {{to\n5}}')]);
  expect(parseOfferTemplate('')).toBeNull();
  expect(getHighlightStyles({ highlight_color: 'green', show_bold_highlight: 1 })).toEqual({ color: 'green', fontWeight: '500' });
  expect(getHighlightStyles({ show_bold_highlight: 0 })).toBeNull();
});
