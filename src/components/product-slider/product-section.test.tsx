/*
 * Checks where "View All" and the intro banner of a slider lead for different configured targets.
 * The slider is rendered on the Terms screen, both elements are pressed in turn, and the route is
 * compared after each press. A row that expects Terms means that nothing opens.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { categoryMapWriteAtom } from '@/state/categories';

import { ProductSlider } from './product-slider';

/**
 * The ID '4' is a string, while a row below passes the number 4, so that row passes only if IDs
 * are compared as strings.
 */
const CATEGORIES = {
  4: { id: '4', active: 1 },
  fish: { id: 'fish', active: 1 },
  far: { id: 'far', active: 1, localities: ['Elsewhere'] },
};

test.each([
  ['the category rather than the special products', { category: 'fish', specialProductsKey: 'sale' }, 'Products', { categoryId: 'fish' }],
  ['the category, even if its ID is a number', { category: 4 }, 'Products', { categoryId: '4' }],
  ['the express products', { category: 'express' }, 'Products', { categoryId: 'express' }],
  [
    'the special products if the delivery location does not have the category',
    { category: 'far', specialProductsKey: 'sale' },
    'SpecialProducts',
    { key: 'sale' },
  ],
  [
    'nothing if the delivery location does not have the category and there are no special products',
    { category: 'far' },
    'Terms',
    undefined,
  ],
  ['nothing if the configuration contains no target', {}, 'Terms', undefined],
])('"View All" and the intro banner open %s', async (_, target, name, params) => {
  store.set(categoryMapWriteAtom, CATEGORIES);
  const Row = () => (
    <ProductSlider {...target} showSliderHeader canShowViewAll introBannerData={{ introBanner: 'a.png', introBannerWidth: 100 }} />
  );
  const { navigation, route } = await openScreen(Row, 'Terms', { otherRoutes: ['Products', 'SpecialProducts'] });

  const link = screen.queryByTestId('viewAll');
  expect(link === null).toBe(name === 'Terms');
  // The intro banner is there even without a target, and pressing it must then leave the route
  // unchanged. The link is missing in that case and is skipped.
  for (const press of [link, screen.getByTestId('introBanner')]) {
    if (!press) continue;
    fireEvent.click(press);
    expect(route()).toMatchObject({ name, ...(params && { params }) });
    // Returns to Terms, so that the press on the banner starts from the same screen as the press
    // on the link.
    if (name !== 'Terms') act(() => navigation.goBack());
  }
});
