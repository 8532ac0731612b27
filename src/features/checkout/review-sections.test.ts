import { StoreKeys } from '@/core/records/slot';

import type { ReviewProduct } from './order-review-model';
import { getReviewSections } from './review-sections';

const group = (...names: string[]) => ({
  time: 'Today',
  data: names.map((name) => ({ name, clm: name.includes('market') }) as ReviewProduct),
});
const [express, standard, klv_daily] = [group('prawns', 'quick market mint'), group('rice', 'market jam'), group('milk')];
const merge = { mergedToStore: StoreKeys.EXPRESS_STORE, mergedStores: [StoreKeys.STANDARD_STORE] };
const alone = { merge: undefined, isMiniFactoryAsFactory: false, daily: { isInStandardSlot: false, deliveryType: 'Tomorrow' } };

test.each([
  ['a single delivery has no number', { groups: { express } }, ['- prawns, quick market mint'], []],
  ['two deliveries are numbered', { groups: { standard, express } }, ['1 prawns, quick market mint', '2 rice'], ['market jam']],
  [
    'merged stores are shown as one delivery',
    { groups: { standard, express }, merge },
    ['- prawns, quick market mint, rice, market jam'],
    ['market jam'],
  ],
  ['KLV Daily items are a separate delivery', { groups: { standard, klv_daily } }, ['1 rice', '2 milk'], ['market jam']],
  [
    'KLV Daily items in the slot of the main store have no header of their own',
    { groups: { standard, klv_daily }, daily: { isInStandardSlot: true, deliveryType: '' } },
    ['- rice', 'milk'],
    ['market jam'],
  ],
  [
    'express deliveries have no number if the mini factory replaces the main store',
    { groups: { express, mini_factory: group('steak'), standard }, isMiniFactoryAsFactory: true },
    ['- prawns, quick market mint', '- steak', '3 rice'],
    ['market jam'],
  ],
])('review sections: %s', (_, given, expected, apart) => {
  const { sections, sisterMarket } = getReviewSections({ ...alone, ...given });
  const texts = sections.map(({ header, products }) => {
    const number = header && (header.hideShipmentTitle ? '- ' : `${header.shipmentNumber} `);
    return `${number ?? ''}${products.map(({ name }) => name).join(', ')}`;
  });
  expect([texts, sisterMarket.map(({ name }) => name)]).toEqual([expected, apart]);
});
