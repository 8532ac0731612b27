/*
 * Checks the rules for showing the wallet against balances as numbers, numeric texts and unusable
 * values.
 */
import { canShowOrvaneCashWallet, getOrvaneCashBalance } from './orvane-cash-wallet';

it.each([
  [120, true],
  ['75.25', true],
  [0, false],
  [-5, false],
  ['', false],
  ['soon', false],
  [null, false],
])('for a balance of %j, canShowOrvaneCashWallet() returns %s', (balance, isShown) => {
  const data = { status: 'success', storecredit: { balance } };
  const customer = { isLoggedIn: true, isError: false, data };
  expect(canShowOrvaneCashWallet(customer)).toBe(isShown);
  // An error or a missing status hides the wallet even for the positive balances.
  expect(canShowOrvaneCashWallet({ ...customer, isError: true })).toBe(false);
  expect(canShowOrvaneCashWallet({ ...customer, data: { ...data, status: undefined } })).toBe(false);
  // A text such as '75.25' must come back as a number.
  if (isShown) expect(getOrvaneCashBalance(data)).toBe(Number(balance));
});
