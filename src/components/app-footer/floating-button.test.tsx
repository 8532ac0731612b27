import { fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';

import { FloatingButton } from './floating-button';

test.each([
  ['opens its target', { special_product_key: 'deals' }, 'SpecialProducts'],
  ['skips an invalid target and opens the next one', { target_url: 5, special_product_key: 'deals' }, 'SpecialProducts'],
  ['opens nothing without a valid target', 'deals', 'Terms'],
])('the floating button %s', async (_, click_action, name) => {
  store.set(appDataWriteAtom, { data: { country: 'IN', floating_cta_home_screen: { active: 1, click_action } }, merge: false });
  const { route } = await openScreen(FloatingButton, 'Terms', { otherRoutes: ['SpecialProducts'] });
  fireEvent.click(screen.getByTestId('floatingButton'));
  expect(route()?.name).toBe(name);
});
