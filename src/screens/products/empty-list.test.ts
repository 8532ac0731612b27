import { explainEmptyList } from './empty-list';

const fish = { isExpress: false, isClosed: false, closeMessage: '', subCategoryId: '' };
const expressStore = { ...fish, isExpress: true };

it.each([
  ['an empty category has a back button', fish, ['No products available', 'back']],
  [
    'an empty subcategory has no button, because the other subcategories are next to it',
    { ...fish, subCategoryId: '5' },
    ['No matching products', undefined],
  ],
  [
    'an empty list of express products has a button for the whole category',
    { ...fish, subCategoryId: 'express_sub_category' },
    ['No express products available', 'all'],
  ],
  [
    'an empty subcategory of an express store has a button for the whole store',
    { ...expressStore, subCategoryId: '5' },
    ['No express products available', 'all'],
  ],
  [
    'a closed express store shows its own message',
    { ...expressStore, isClosed: true, closeMessage: 'Back at 6 AM' },
    ['Back at 6 AM', 'back'],
  ],
])('%s', (_, list, expected) => {
  const { message, button } = explainEmptyList(list);
  expect([message, button]).toEqual(expected);
});
