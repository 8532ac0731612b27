import * as ngenius from '@network-international/react-native-ngenius';
import hyperSdk from 'hyper-sdk-react';
import { NativeEventEmitter, NativeModules, Platform } from 'react-native';
import RazorpayCheckout from 'react-native-razorpay';

import { hasWayToPay } from './ngenius-order';
import { asksOwner, isAccepted } from './saved-card-answer';
import type { GatewayRecord, JuspayKit, NgeniusKit, RazorpayKit } from './types';

export const juspayKit: JuspayKit = {
  preFetch: (request) => hyperSdk.preFetch(request),
  createHyperServices: () => hyperSdk.createHyperServices(),
  isInitialised: () => hyperSdk.isInitialised(),
  initiate: (request) => hyperSdk.initiate(request),
  process: (request) => hyperSdk.process(request),
  takeBackPress: () => !hyperSdk.isNull() && hyperSdk.onBackPressed(),
  onEvent(listener) {
    const subscription = new NativeEventEmitter(NativeModules.HyperSdkReact).addListener(hyperSdk.HyperEvent, listener);
    return () => subscription.remove();
  },
};

export const razorpayKit: RazorpayKit = { open: (options) => RazorpayCheckout.open(options) };

/** The kit gives a record for its reason, which no log could read. */
function fail(reason: unknown): never {
  throw new Error(JSON.stringify(reason));
}

/** Without a question for the owner of the card, the kit of Android closes and never answers. */
async function payWithSavedCard(payment: GatewayRecord): Promise<unknown> {
  if (Platform.OS !== 'android' || asksOwner(payment)) return ngenius.executeThreeDSTwo(payment).catch(fail);
  return isAccepted(payment) || fail(`The bank left the payment ${String(payment.state)}`);
}

export const ngeniusKit: NgeniusKit = {
  initSDK: (settings) => ngenius.configureSDK(settings),
  isApplePaySupported: () => ngenius.isApplePaySupported(),
  payWithCard: async (order) => (hasWayToPay(order) ? ngenius.initiateCardPayment(order).catch(fail) : fail('The order has no way to pay')),
  payWithSavedCard,
  payWithApplePay: (order, config) => ngenius.initiateApplePay(order, config).catch(fail),
};
