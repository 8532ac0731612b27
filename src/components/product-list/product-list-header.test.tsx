/*
 * Renders the header in express mode with a single static banner widget and counts the banners
 * that appear. A row supplies extra banner fields, the `hide_banners` setting and the expected
 * count. Both atoms are written to the shared store before the screen opens, so the first render
 * already sees them.
 */
import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { appExpressConfigWriteAtom, isExpressModeWriteAtom } from '@/state/stores';

import { ProductListHeader } from './product-list-header';

test.each([
  ['is also shown to non-members if it is meant for members', { vip: 1 }, 0, 1],
  ['is hidden if it is meant for express delivery and no express store is active', { express_only: 1 }, 0, 0],
  ['is hidden in express mode if the configuration hides banners', { vip: 1 }, 1, 0],
  ['stays visible in express mode if it opens the membership screen', { target_state: 'app.vip' }, 1, 1],
])('a static banner above the products %s', async (_, marks, hide_banners, count) => {
  store.set(appExpressConfigWriteAtom, { hide_banners });
  // Express mode is on in all rows, so the first banner appears only because `hide_banners` is 0.
  store.set(isExpressModeWriteAtom, true);
  const bannerWidgets = { id: '1', type: 'static', data: { img: 'a.png', ...marks } } as WidgetConfigItem;
  await openScreen(() => <ProductListHeader data={{ bannerWidgets }} />, 'Terms');
  expect(screen.queryAllByTestId('bannerPress')).toHaveLength(count);
});
