/** Adds the company's payment screens to the Juspay SDK, and passes the results of Android's permission prompts to the SDK. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, withMainActivity, withPodfile, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

// Without a connection, `pod install` only shows a warning, because the SDK also downloads the payment screens on the device.
const LOAD_PAGES = `    payment_pages = './Pods/HyperSDK/Fuse.rb'
    if File.exist?(payment_pages) && !system('ruby', payment_pages, 'false')
      Pod::UI.warn 'The payment pages could not be loaded. Run "pod install" again before a build for the store.'
    end`;

// The backticks are needed because `in` is a keyword in Kotlin.
const KIT_IMPORT = 'import `in`.juspay.hypersdkreact.HyperSdkReactModule';
const PASS_ON_PERMISSIONS = `
  override fun onRequestPermissionsResult(requestCode: Int, permissions: Array<String>, grantResults: IntArray) {
    if (HyperSdkReactModule.getPermissionRequestCodes().contains(requestCode)) {
      HyperSdkReactModule.onRequestPermissionsResult(requestCode, permissions, grantResults)
    } else {
      super.onRequestPermissionsResult(requestCode, permissions, grantResults)
    }
  }`;

const withAndroidKit: ConfigPlugin<{ clientId: string }> = (config, { clientId }) => {
  const named = withProjectBuildGradle(config, (project) => {
    const lines = `  ext.clientId = ${JSON.stringify(clientId)}`;
    project.modResults.contents = insert(project.modResults.contents, { tag: 'payments', after: /^buildscript \{$/, lines });
    return project;
  });
  return withMainActivity(named, (project) => {
    const source = insert(project.modResults.contents, { tag: 'payments-import', after: /^package /, lines: KIT_IMPORT });
    project.modResults.contents = insert(source, {
      tag: 'payments',
      after: /^ +override fun getMainComponentName/,
      lines: PASS_ON_PERMISSIONS,
    });
    return project;
  });
};

const withIPhoneKit: ConfigPlugin<{ clientId: string }> = (config, { clientId }) => {
  const withPages = withPodfile(config, (project) => {
    const place = { after: /^ +post_install do \|installer\|$/, comment: '#' } as const;
    project.modResults.contents = insert(project.modResults.contents, { tag: 'payments', ...place, lines: LOAD_PAGES });
    return project;
  });
  return withDangerousMod(withPages, [
    'ios',
    (project) => {
      writeFileSync(join(project.modRequest.platformProjectRoot, 'MerchantConfig.txt'), `clientId = ${clientId}\n`);
      return project;
    },
  ]);
};

export const withPayments: ConfigPlugin<{ clientId: string }> = (config, client) => withIPhoneKit(withAndroidKit(config, client), client);
