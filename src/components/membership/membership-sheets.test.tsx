import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';
import { closeMembershipSheet, openPlansSheet } from '@/state/membership-sheet';

import { MembershipSheets } from './membership-sheets';

jest.mock('@/design-system/app-sheet', () => ({
  AppSheet: ({ isOpen, children }: { isOpen: boolean; children: ReactNode }) => (isOpen ? children : null),
}));

test('a plan that a guest selects on a sheet stays selected during the sign-in, but not after the customer has closed the sheet', async () => {
  const plans = [
    { product_id: '9001', name: '3 months', price: 149 },
    { product_id: '9002', name: '12 months', price: 449 },
  ];
  store.set(appDataWriteAtom, { data: { country: 'IN', subscription_plans: { is_v2: true, active: 1, plans } as never }, merge: false });
  store.set(customerInfoWriteAtom, null);
  const { navigation, route } = await openScreen(MembershipSheets, 'Vip', { otherRoutes: ['SignIn'] });
  const isYearSelected = async () => (await screen.findByTestId('vipPlan-9002')).getAttribute('aria-checked');

  await act(async () => openPlansSheet());
  fireEvent.click(await screen.findByTestId('vipPlan-9002'));
  await act(async () => fireEvent.click(screen.getByTestId('subscriptionPlanBuyButton')));
  await act(async () => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(route()?.name).toBe('SignIn');
  await act(async () => navigation.goBack());
  expect(await isYearSelected()).toBe('true');

  await act(async () => closeMembershipSheet());
  await act(async () => openPlansSheet());
  expect(await isYearSelected()).toBe('false');
});
