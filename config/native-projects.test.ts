/** @jest-environment node */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readFileSync, readdirSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

import { createFingerprintAsync } from 'expo/fingerprint';

const root = resolve(__dirname, '..');
const packages = join(root, 'node_modules');
const copy = mkdtempSync(join(tmpdir(), 'kelvaro-native-'));
const settings = { KELVARO_API_URL: "https://o'brien.example/$HOME/", SENTRY_AUTH_TOKEN: 'secret-token' };

const listFiles = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath ?? entry.path, entry.name));
const read = (file: string) => readFileSync(join(copy, file), 'utf8');
const readAndroid = (file: string) => read(`android/app/src/main/${file}`);

beforeAll(() => {
  for (const part of ['app.config.ts', 'package.json', 'config', 'assets']) cpSync(join(root, part), join(copy, part), { recursive: true });
  symlinkSync(packages, join(copy, 'node_modules'));
  const env: NodeJS.ProcessEnv = { ...process.env, ...settings, NODE_ENV: 'production', CI: '1', EXPO_NO_TELEMETRY: '1' };
  execFileSync(process.execPath, [join(packages, 'expo/bin/cli'), 'prebuild', '--no-install'], { cwd: copy, env, stdio: 'pipe' });
}, 120_000);

afterAll(() => rmSync(copy, { recursive: true, force: true }));

test('MoEngage and, on iOS, Firebase start before the JavaScript code', () => {
  expect(readAndroid('java/com/kelvaro/app/MainApplication.kt')).toMatch(
    /super\.onCreate\(\)[\s\S]+MoEInitializer\.[\s\S]+loadReactNative\(this\)/,
  );
  // React Native starts when iOS creates the app's window, after application(_:didFinishLaunchingWithOptions:) has returned.
  expect(read('ios/Kelvaro/AppDelegate.swift')).toMatch(
    /MoEngageInitializer\.[\s\S]+FirebaseApp\.configure\(\)[\s\S]+return super\.application\(application, didFinish/,
  );
  expect(read('ios/Kelvaro/AppDelegate.swift')).not.toContain('startReactNative');
  expect(read('ios/Kelvaro/Info.plist')).toContain('<string>EXExpoAppSceneDelegate</string>');
});

test('the Android project contains the images, fonts and colours that its manifest and MainApplication.kt refer to', () => {
  const resources = join(copy, 'android/app/src/main/res');
  const existing = listFiles(resources).map((file) => file.replace(/^.*\/(drawable|mipmap|font)[^/]*\/(\w+)\.\w+$/, '$1 $2'));
  const colours = [...readAndroid('res/values/colors.xml').matchAll(/name="(\w+)"/g)].map(([, name]) => `color ${name}`);
  const referenced = ['AndroidManifest.xml', 'java/com/kelvaro/app/MainApplication.kt']
    .flatMap((file) => [...readAndroid(file).matchAll(/(?:@|\bR\.)(drawable|mipmap|font|color)[/.](\w+)/g)])
    .map(([, kind, name]) => `${kind} ${name}`);
  expect(referenced).toContain('drawable notification_icon');
  expect([...existing, ...colours]).toEqual(expect.arrayContaining(referenced));
});

// The App Store rejects an app that contains code for a permission prompt but no text for it, even if the code never runs.
test.each([
  ['NSCameraUsageDescription', /AVCaptureDevice\.requestAccess/],
  ['NSContactsUsageDescription', /\bCNContactStore\b/],
  ['NSFaceIDUsageDescription', /\bLAContext\b/],
  ['NSLocationWhenInUseUsageDescription', /requestWhenInUseAuthorization|\bCLLocationManager\b/],
  ['NSMicrophoneUsageDescription', /requestRecordPermission|\bAVAudioRecorder\b/],
  ['NSMotionUsageDescription', /\bCMMotionActivityManager\b|\bCMPedometer\b/],
  ['NSPhotoLibraryUsageDescription', /\bPHPhotoLibrary\b/],
])('Info.plist contains %s if and only if a package can request that permission', (text, call) => {
  const packageNames = readdirSync(packages).flatMap((name) =>
    name.startsWith('@') ? readdirSync(join(packages, name)).map((part) => join(name, part)) : name,
  );
  const sources = packageNames
    .flatMap((name) => ['ios', 'apple'].map((folder) => join(packages, name, folder)))
    .filter(existsSync)
    .flatMap(listFiles)
    .filter((file) => /\.(swift|mm?)$/.test(file));
  const canRequest = sources.some((file) => call.test(readFileSync(file, 'utf8')));
  expect(read('ios/Kelvaro/Info.plist').includes(`<key>${text}</key>`)).toBe(canRequest);
});

test('the iOS project stores the KELVARO_… environment variables of the prebuild, but not the Sentry token', () => {
  const readApiUrl = (env: object) =>
    execFileSync('/bin/sh', ['-c', '. ios/.xcode.env; printf %s "$KELVARO_API_URL"'], {
      cwd: copy,
      env: { NODE_ENV: 'test', PATH: process.env.PATH, ...env },
      encoding: 'utf8',
    });
  expect(readApiUrl({})).toBe(settings.KELVARO_API_URL);
  expect(readApiUrl({ KELVARO_API_URL: 'from-the-shell' })).toBe('from-the-shell');
  expect(listFiles(join(copy, 'ios')).filter((file) => readFileSync(file, 'utf8').includes(settings.SENTRY_AUTH_TOKEN))).toEqual([]);
});

test('the placeholder Firebase configuration has API keys in the format that the SDKs accept', () => {
  const key = /"current_key": "(.*?)"/.exec(read('android/app/google-services.json'))?.[1];
  expect(key).toMatch(/^A[\w-]{38}$/);
  expect(read('ios/Kelvaro/GoogleService-Info.plist')).toContain(`<key>API_KEY</key><string>${key}</string>`);
});

test('the fingerprint for over-the-air updates ignores a file that Android builds write into a package', async () => {
  const { sources } = await createFingerprintAsync(root, { platforms: ['android'], silent: true, debug: true });
  const referenced = JSON.stringify(sources);
  expect(referenced).toContain('masked-view/android/build.gradle');
  expect(referenced).not.toContain('masked-view/android/src/main/AndroidManifest.xml');
}, 120_000);
