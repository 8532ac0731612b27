import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { appExpressConfigWriteAtom, isExpressModeWriteAtom } from '@/state/stores';

import { ProductListHeader } from './product-list-header';

test.each([
  ['is for every customer, as a member', { vip: 1 }, 0, 1],
  ['waits for a quick store', { express_only: 1 }, 0, 0],
  ['gives way to a quick delivery', { vip: 1 }, 1, 0],
  ['stays for the membership', { target_state: 'app.vip' }, 1, 1],
])('a banner above the products %s', async (_, marks, hide_banners, count) => {
  store.set(appExpressConfigWriteAtom, { hide_banners });
  store.set(isExpressModeWriteAtom, true);
  const bannerWidgets = { id: '1', type: 'static', data: { img: 'a.png', ...marks } } as WidgetConfigItem;
  await openScreen(() => <ProductListHeader data={{ bannerWidgets }} />, 'Terms');
  expect(screen.queryAllByTestId('bannerPress')).toHaveLength(count);
});
