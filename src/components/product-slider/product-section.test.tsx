import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { categoryMapWriteAtom } from '@/state/categories';

import { ProductSlider } from './product-slider';

const PLACES = {
  4: { id: '4', active: 1 },
  fish: { id: 'fish', active: 1 },
  far: { id: 'far', active: 1, localities: ['Elsewhere'] },
};

test.each([
  ['the category', { category: 'fish', specialProductsKey: 'sale' }, 'Products', { categoryId: 'fish' }],
  ['the category that a number names', { category: 4 }, 'Products', { categoryId: '4' }],
  ['what comes quickly', { category: 'express' }, 'Products', { categoryId: 'express' }],
  ['the list, where the place lacks the category', { category: 'far', specialProductsKey: 'sale' }, 'SpecialProducts', { key: 'sale' }],
  ['nothing, where there is no list either', { category: 'far' }, 'Terms', undefined],
  ['nothing, where the shop names none', {}, 'Terms', undefined],
])('"View All" and the intro banner lead to %s', async (_, target, name, params) => {
  store.set(categoryMapWriteAtom, PLACES);
  const Row = () => (
    <ProductSlider {...target} showSliderHeader canShowViewAll introBannerData={{ introBanner: 'a.png', introBannerWidth: 100 }} />
  );
  const { navigation, route } = await openScreen(Row, 'Terms', { others: ['Products', 'SpecialProducts'] });

  const link = screen.queryByTestId('viewAll');
  expect(link === null).toBe(name === 'Terms');
  for (const press of [link, screen.getByTestId('introBanner')]) {
    if (!press) continue;
    fireEvent.click(press);
    expect(route()).toMatchObject({ name, ...(params && { params }) });
    if (name !== 'Terms') act(() => navigation.goBack());
  }
});
