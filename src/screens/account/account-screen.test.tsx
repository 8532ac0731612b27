import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom } from '@/state/customer';

import { AccountScreen } from './account-screen';

test('a customer who has referred friends can open the referral screen from the account screen', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const { route } = await openScreen(AccountScreen, 'Terms', {
    responses: { '/referralList/': [{ name: 'Ravi' }] },
    otherRoutes: ['Referral'],
  });
  await act(async () => fireEvent.click(await screen.findByText('Check your successful referrals')));
  expect(route()?.name).toBe('Referral');
});
