/*
 * Covers the forced update, which follows its own rules for opening, closing and precedence over
 * other announcements.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Linking } from 'react-native';

import { PhoneWindow } from '#test/phone-window';
import { store } from '@/core/atoms';
import { links } from '@/platform/links';
import { specialInfoWriteAtom } from '@/state/special-info';

import { SpecialInfo } from './special-info';

test('the button of a forced update opens the app store even if canOpenURL() returns false', () => {
  // With this answer, code that asked `canOpenURL()` first would never open the store.
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const open = jest.spyOn(links, 'openExternally').mockResolvedValue();
  const address = 'market://details?id=com.kelvaro.app';
  // An update is forced only if both flags are set.
  store.set(specialInfoWriteAtom, { update: { title: 'New', mandatory: 1, play_store_update: 1, update_url: address } });
  render(<SpecialInfo isInFront />, { wrapper: PhoneWindow });
  fireEvent.click(screen.getByTestId('closeButton'));
  expect(open).toHaveBeenCalledWith(address);
});

test('a forced update shows after another announcement was closed, and over another screen', () => {
  store.set(specialInfoWriteAtom, { message: { title: 'Hello' } });
  const { rerender } = render(<SpecialInfo isInFront />, { wrapper: PhoneWindow });
  fireEvent.click(screen.getByTestId('closeButton'));
  const message = { title: 'Again' };
  // A new message stays hidden, because the component remembers that an announcement was closed.
  act(() => store.set(specialInfoWriteAtom, { message }));
  expect(screen.queryByText('Again')).toBeNull();
  // The message remains in the state on purpose: it normally comes before an update, but not after
  // a closed announcement.
  act(() => store.set(specialInfoWriteAtom, { message, update: { title: 'New', mandatory: 1, play_store_update: 1 } }));
  // Other popups would close when the screen is no longer in front.
  rerender(<SpecialInfo isInFront={false} />);
  expect(screen.getByText('New')).toBeTruthy();
});
