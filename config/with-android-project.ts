/** Changes to the Android project that some packages need, but have no config plugin for. */
import { cpSync } from 'node:fs';
import { join } from 'node:path';

import { AndroidConfig, withAndroidManifest, withDangerousMod, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

const withResources: ConfigPlugin<{ folder: string }> = (config, { folder }) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest;
      cpSync(join(projectRoot, folder), join(platformProjectRoot, 'app/src/main/res'), { recursive: true });
      return project;
    },
  ]);

/** Keeps the app's `allowBackup` setting. A payment SDK sets another value, and without this rule the build would fail. */
const withOwnBackups: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$['tools:replace'] = 'android:allowBackup';
    return project;
  });

/**
 * Compiles all packages with the app's `compileSdkVersion`. Some packages set an older version than their dependencies need,
 * which would make the build fail.
 */
const SAME_COMPILE_SDK = `subprojects {
  afterEvaluate { subproject ->
    if (subproject.plugins.hasPlugin('com.android.library')) subproject.android.compileSdkVersion(rootProject.ext.compileSdkVersion)
  }
}`;

export const withAndroidProject: ConfigPlugin<{ resources: string }> = (config, { resources }) =>
  withProjectBuildGradle(withOwnBackups(withResources(config, { folder: resources })), (project) => {
    // Must come before React Native's Gradle plugin. That plugin evaluates the app's project, where `afterEvaluate` would then fail.
    const position = { tag: 'same-android', after: /^apply plugin: "expo-root-project"$/ };
    project.modResults.contents = insert(project.modResults.contents, { ...position, lines: SAME_COMPILE_SDK });
    return project;
  });
