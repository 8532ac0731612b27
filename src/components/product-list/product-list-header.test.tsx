import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { appExpressConfigWriteAtom, isExpressModeWriteAtom } from '@/state/stores';

import { ProductListHeader } from './product-list-header';

test.each([
  ['app.vip', 1],
  ['app.referral', 0],
])('a quick delivery leaves %s %i banners', async (target_state, count) => {
  store.set(appExpressConfigWriteAtom, { hide_banners: 1 });
  store.set(isExpressModeWriteAtom, true);
  const bannerWidgets = { id: '1', type: 'static', data: { img: 'a.png', target_state } } as WidgetConfigItem;
  await openScreen(() => <ProductListHeader data={{ bannerWidgets }} />, 'Terms');
  expect(screen.queryAllByTestId('bannerPress')).toHaveLength(count);
});
