import * as ngenius from '@network-international/react-native-ngenius';
import hyperSdk from 'hyper-sdk-react';
import { NativeEventEmitter, NativeModules, Platform } from 'react-native';
import RazorpayCheckout from 'react-native-razorpay';

import { hasPaymentLinks } from './ngenius-order';
import { requires3dSecure, isAccepted } from './saved-card-response';
import type { GatewayRecord, JuspaySdk, NgeniusSdk, RazorpaySdk } from './types';

export const juspaySdk: JuspaySdk = {
  preFetch: (request) => hyperSdk.preFetch(request),
  createHyperServices: () => hyperSdk.createHyperServices(),
  isInitialised: () => hyperSdk.isInitialised(),
  initiate: (request) => hyperSdk.initiate(request),
  process: (request) => hyperSdk.process(request),
  handleBackPress: () => !hyperSdk.isNull() && hyperSdk.onBackPressed(),
  onEvent(listener) {
    const subscription = new NativeEventEmitter(NativeModules.HyperSdkReact).addListener(hyperSdk.HyperEvent, listener);
    return () => subscription.remove();
  },
};

export const razorpaySdk: RazorpaySdk = { open: (options) => RazorpayCheckout.open(options) };

/** The SDK rejects with a plain object. Throws an Error with its content instead, so that logs show the reason. */
function fail(reason: unknown): never {
  throw new Error(JSON.stringify(reason));
}

/** On Android, skips the SDK if the payment contains no data for a 3-D Secure check. The SDK can't handle such payments there. */
async function payWithSavedCard(payment: GatewayRecord): Promise<unknown> {
  if (Platform.OS !== 'android' || requires3dSecure(payment)) return ngenius.executeThreeDSTwo(payment).catch(fail);
  return isAccepted(payment) || fail(`The bank left the payment ${String(payment.state)}`);
}

export const ngeniusSdk: NgeniusSdk = {
  initSDK: (settings) => ngenius.configureSDK(settings),
  isApplePaySupported: () => ngenius.isApplePaySupported(),
  payWithCard: async (order) =>
    hasPaymentLinks(order) ? ngenius.initiateCardPayment(order).catch(fail) : fail('The order has no way to pay'),
  payWithSavedCard,
  payWithApplePay: (order, config) => ngenius.initiateApplePay(order, config).catch(fail),
};
