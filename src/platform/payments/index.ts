import * as ngenius from '@network-international/react-native-ngenius';
import hyperSdk from 'hyper-sdk-react';
import { NativeEventEmitter, NativeModules } from 'react-native';
import RazorpayCheckout from 'react-native-razorpay';

import type { JuspayKit, NgeniusKit, RazorpayKit } from './types';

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

export const ngeniusKit: NgeniusKit = {
  configure: (settings) => ngenius.configureSDK(settings),
  isApplePaySupported: () => ngenius.isApplePaySupported(),
  payWithCard: (order) => ngenius.initiateCardPayment(order),
  payWithSavedCard: (paymentResponse) => ngenius.executeThreeDSTwo(paymentResponse),
  payWithApplePay: (order, config) => ngenius.initiateApplePay(order, config),
};
