/** Adds the company's payment screens to the Juspay SDK. On Android, also sends the SDK the results of its permission prompts. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, withMainActivity, withPodfile, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

// If the download fails, `pod install` only shows a warning, because the SDK also downloads the payment screens on the device.
const DOWNLOAD_PAYMENT_SCREENS = `    payment_pages = './Pods/HyperSDK/Fuse.rb'
    if File.exist?(payment_pages) && !system('ruby', payment_pages, 'false')
      Pod::UI.warn 'The payment pages could not be loaded. Run "pod install" again before a build for the store.'
    end`;

// The backticks are needed because `in` is a keyword in Kotlin.
const SDK_IMPORT = 'import `in`.juspay.hypersdkreact.HyperSdkReactModule';
const FORWARD_PERMISSION_RESULTS = `
  override fun onRequestPermissionsResult(requestCode: Int, permissions: Array<String>, grantResults: IntArray) {
    if (HyperSdkReactModule.getPermissionRequestCodes().contains(requestCode)) {
      HyperSdkReactModule.onRequestPermissionsResult(requestCode, permissions, grantResults)
    } else {
      super.onRequestPermissionsResult(requestCode, permissions, grantResults)
    }
  }`;

const withAndroidSdk: ConfigPlugin<{ clientId: string }> = (config, { clientId }) => {
  const withClientId = withProjectBuildGradle(config, (project) => {
    const lines = `  ext.clientId = ${JSON.stringify(clientId)}`;
    project.modResults.contents = insert(project.modResults.contents, { tag: 'payments', after: /^buildscript \{$/, lines });
    return project;
  });
  return withMainActivity(withClientId, (project) => {
    const source = insert(project.modResults.contents, { tag: 'payments-import', after: /^package /, lines: SDK_IMPORT });
    project.modResults.contents = insert(source, {
      tag: 'payments',
      after: /^ +override fun getMainComponentName/,
      lines: FORWARD_PERMISSION_RESULTS,
    });
    return project;
  });
};

const withIosSdk: ConfigPlugin<{ clientId: string }> = (config, { clientId }) => {
  const withPaymentScreens = withPodfile(config, (project) => {
    const position = { after: /^ +post_install do \|installer\|$/, comment: '#' } as const;
    project.modResults.contents = insert(project.modResults.contents, { tag: 'payments', ...position, lines: DOWNLOAD_PAYMENT_SCREENS });
    return project;
  });
  return withDangerousMod(withPaymentScreens, [
    'ios',
    (project) => {
      writeFileSync(join(project.modRequest.platformProjectRoot, 'MerchantConfig.txt'), `clientId = ${clientId}\n`);
      return project;
    },
  ]);
};

export const withPayments: ConfigPlugin<{ clientId: string }> = (config, client) => withIosSdk(withAndroidSdk(config, client), client);
