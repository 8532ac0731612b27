import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';

import { NotificationPreferences } from './notification-preferences-screen';

const tap = (testID: string) => act(async () => fireEvent.click(screen.getByTestId(testID)));
const toggle = () => act(async () => fireEvent.click(screen.getByRole('switch')));
const isOn = () => screen.getByRole('switch').getAttribute('aria-checked') === 'true';

test('promotional SMS stop only after a confirmation, and stay on if the request fails', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', sms_subscription_status: '1' });
  const { respondWith, requestsTo } = await openScreen(NotificationPreferences, 'NotificationPreferences', {
    responses: { '/sms': { status: 'error', message: 'Busy' } },
  });
  await toggle();
  await tap('okButton');
  expect([isOn(), requestsTo('/sms')]).toEqual([true, []]);

  await toggle();
  await tap('cancelButton');
  await screen.findByText('Busy');
  expect(isOn()).toBe(true);

  respondWith({ '/sms': { message: 'Saved' } });
  await toggle();
  await tap('cancelButton');
  await screen.findByText('Saved');
  expect(isOn()).toBe(false);
  expect(store.get(customerInfoReadAtom)?.sms_subscription_status).toBe('0');
  await toggle();
  expect(requestsTo('/sms').map(({ form }) => form.is_subscribed)).toEqual(['0', '0', '1']);
});
