import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { Image } from '@/design-system/image';
import { links } from '@/platform/links';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { ReferralScreen } from './referral-screen';

const invite = () => act(async () => fireEvent.click(screen.getAllByTestId('referralButton')[0] as HTMLElement));
const shareText = (link: string) => decodeURIComponent(link.replace('whatsapp://send?text=', ''));

test('guests sign in before they can invite friends, and the WhatsApp message contains the complete invitation', async () => {
  const open = jest.spyOn(links, 'openExternally').mockResolvedValue();
  const config = { title: 'Friends', invite_url: 'https://k.test/i?a=1', actions: [{ title: 'No picture' }], tnc: ['One', 'Two'] };
  store.set(appDataWriteAtom, { data: { country: 'IN', referral_config: config }, merge: false });
  store.set(customerInfoWriteAtom, null);
  const { route, navigation } = await openScreen(ReferralScreen, 'Referral', { otherRoutes: ['SignIn'] });
  for (const text of ['FRIENDS', 'No picture', '2. Two']) screen.getByText(text);
  await invite();
  expect(route()).toMatchObject({ name: 'SignIn', params: { from: 'Referral' } });
  expect(open).not.toHaveBeenCalled();

  await act(async () => {
    navigation.goBack();
    store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', mobile: '9876543210' });
  });
  await invite();
  expect(shareText(open.mock.calls[0]?.[0] ?? '')).toBe(
    'Use my mobile number 9876543210 as coupon code on checkout to get 20% OFF on amazingly Fresh Fish & Meat on your first order at Kelvaro\nhttps://k.test/i?a=1',
  );
});

test('the steps appear even if one of their images never loads', async () => {
  jest.spyOn(Image, 'getSize').mockImplementation(() => undefined);
  const config = { title: 'Friends', actions: [{ img: 'https://static.k.test/slow.png', title: 'Invite' }] };
  store.set(appDataWriteAtom, { data: { country: 'IN', referral_config: config }, merge: false });
  jest.useFakeTimers({ advanceTimers: true });
  await openScreen(ReferralScreen, 'Referral');
  expect(screen.queryByText('Invite')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  screen.getByText('Invite');
});
