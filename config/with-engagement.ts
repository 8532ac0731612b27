/** Starts the engagement SDK where its makers want it: in native code, before any of ours runs. */
import { AndroidConfig, withAndroidManifest, withAppDelegate, withMainApplication, type ConfigPlugin } from 'expo/config-plugins';

import { insertAfter } from './insert-after';

interface Engagement {
  appId: string;
  /** Which of the service's data centres holds the account, from 1 on. */
  dataCenter: string;
}

/** Android hands a push message to one service only: the other package's must make room. */
const withoutOtherPushService: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const { manifest } = project.modResults;
    manifest.$['xmlns:tools'] = 'http://schemas.android.com/tools';
    const service = { 'android:name': 'io.invertase.firebase.messaging.ReactNativeFirebaseMessagingService', 'tools:node': 'remove' };
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.service = [...(application.service ?? []), { $: service as never }];
    return project;
  });

export const withEngagement: ConfigPlugin<Engagement> = (config, { appId, dataCenter }) => {
  const onAndroid = withMainApplication(withoutOtherPushService(config), (project) => {
    const imports = ['core.DataCenter', 'core.MoEngage', 'react.MoEInitializer'].map((name) => `import com.moengage.${name}`);
    const start = `    MoEInitializer.initializeDefaultInstance(applicationContext, MoEngage.Builder(this, ${JSON.stringify(appId)}, DataCenter.DATA_CENTER_${dataCenter}))`;
    const source = insertAfter(project.modResults.contents, /^package .+$/m, imports.join('\n'));
    project.modResults.contents = insertAfter(source, /^ +super\.onCreate\(\)$/m, start);
    return project;
  });
  return withAppDelegate(onAndroid, (project) => {
    const imports = 'import MoEngageSDK\nimport ReactNativeMoEngage';
    const start = `    let engagement = MoEngageSDKConfig(appId: ${JSON.stringify(appId)}, dataCenter: .data_center_0${dataCenter})
    MoEngageInitializer.sharedInstance().initializeDefaultSDKConfig(engagement, andLaunchOptions: launchOptions ?? [:])`;
    const source = insertAfter(project.modResults.contents, /^import React$/m, imports);
    project.modResults.contents = insertAfter(source, /^ +reactNativeFactory = factory$/m, start);
    return project;
  });
};
