import type * as NgeniusSdk from '@network-international/react-native-ngenius';
import { NativeModules, Platform } from 'react-native';

const startApplePay = jest.fn();
Object.assign(Platform, { OS: 'ios' });
Object.assign(NativeModules, { NiSdk: { initiateApplePay: startApplePay } });
const { initiateApplePay } = jest.requireActual<typeof NgeniusSdk>('@network-international/react-native-ngenius');

/** Orders contain amounts in the smallest unit of the currency: 100 per dirham, 1000 per Omani rial. */
test.each([
  ['AED', 24050, 240.5],
  ['OMR', 5250, 5.25],
])('Apple Pay shows the correct total of an order in %s', (currencyCode, value, totalAmount) => {
  void initiateApplePay({ amount: { currencyCode, value } }, { merchantIdentifier: 'merchant.test', countryCode: 'AE' });
  expect(startApplePay).toHaveBeenLastCalledWith(
    expect.anything(),
    expect.objectContaining({ currencyCode, totalAmount }),
    expect.anything(),
  );
});
