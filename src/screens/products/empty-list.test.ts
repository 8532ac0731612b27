import { explainEmptyList } from './empty-list';

const fish = { isExpress: false, isClosed: false, closeMessage: '', subCategoryId: '' };
const quick = { ...fish, isExpress: true };

it.each([
  ['a whole category leads back', fish, ['No products available', 'back']],
  ['a kind leaves the choice to its neighbours', { ...fish, subCategoryId: '5' }, ['No matching products', undefined]],
  ['what comes quickly leads to the rest', { ...fish, subCategoryId: 'express_sub_category' }, ['No express products available', 'all']],
  ['a kind of a quick store leads to its others', { ...quick, subCategoryId: '5' }, ['No express products available', 'all']],
  ['a closed store speaks for itself', { ...quick, isClosed: true, closeMessage: 'Back at 6 AM' }, ['Back at 6 AM', 'back']],
])('%s', (_, list, expected) => {
  const { words, way } = explainEmptyList(list);
  expect([words, way]).toEqual(expected);
});
