/** Builds the payment kit with the pages that its makers keep for this shop. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, withPodfile, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

import { insertAfter } from './insert-after';

const LOAD_PAGES = `    payment_pages = './Pods/HyperSDK/Fuse.rb'
    abort 'The payment pages could not be loaded' if File.exist?(payment_pages) && !system('ruby', payment_pages, 'false')`;

export const withPayments: ConfigPlugin<{ clientId: string }> = (config, { clientId }) => {
  const onAndroid = withProjectBuildGradle(config, (project) => {
    project.modResults.contents = insertAfter(project.modResults.contents, /^buildscript \{$/m, `  ext.clientId = ${JSON.stringify(clientId)}`);
    return project;
  });
  const withPages = withPodfile(onAndroid, (project) => {
    project.modResults.contents = insertAfter(project.modResults.contents, /^ +post_install do \|installer\|$/m, LOAD_PAGES);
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
