/** Helpers of the npm commands. This file imports no packages, because it also runs before any package is installed. */
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

import { speedUpFirstPage } from './first-page.mjs';

export const ROOT = fileURLToPath(new URL('../../', import.meta.url));
const STAMPS = join(ROOT, '.cache');
const bin = (name) => join(ROOT, 'node_modules', '.bin', name);

/** Runs a command to its end. Returns its exit code and, with `quiet`, its output. */
export function run(command, args, { env = {}, quiet = false, cwd = ROOT } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
    });
    let output = '';
    child.stdout?.on('data', (part) => (output += part));
    child.stderr?.on('data', (part) => (output += part));
    child.on('error', () => resolve({ code: 1, output: `Cannot run ${command}` }));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

export const runTool = (name, args, options) => run(bin(name), args, options);

function files(path) {
  const full = join(ROOT, path);
  if (!existsSync(full)) return [];
  if (!statSync(full).isDirectory()) return [full];
  return readdirSync(full, { withFileTypes: true, recursive: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath ?? entry.path, entry.name))
    .sort();
}

function fingerprint(paths) {
  const hash = createHash('sha256');
  for (const file of paths.flatMap(files)) hash.update(relative(ROOT, file)).update('\0').update(readFileSync(file));
  return hash.digest('hex');
}

/** The files and folders that the app is built from. */
export const APP_SOURCES = [
  'src',
  'assets',
  'config',
  'public',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'patches',
  'scripts/lib',
];

/** Runs `work`, unless it has already run for the same inputs and its output still exists. */
export async function once(name, inputs, hasOutput, work) {
  const stamp = join(STAMPS, name);
  const current = fingerprint(inputs);
  if (hasOutput() && existsSync(stamp) && readFileSync(stamp, 'utf8') === current) return;
  // Delete the old stamp first. If this run is interrupted, its output is incomplete, and the old stamp could match the inputs again.
  rmSync(stamp, { force: true });
  await work();
  mkdirSync(STAMPS, { recursive: true });
  writeFileSync(stamp, current);
}

const onceInstalled = (work) => once('installed', ['package-lock.json', 'patches'], () => existsSync(bin('tsx')), work);

export const noteInstalled = () => onceInstalled(async () => {});

export function installPackages() {
  return onceInstalled(async () => {
    console.log('Installing packages…');
    const { code, output } = await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], { quiet: true });
    if (code !== 0) throw new Error(`npm ci failed:\n${output}`);
  });
}

export function buildBrowserApp() {
  return once(
    'browser-app',
    APP_SOURCES,
    () => existsSync(join(ROOT, 'dist', 'index.html')),
    async () => {
      console.log('Building the browser app…');
      const { code, output } = await runTool('expo', ['export', '--platform', 'web', '--output-dir', 'dist'], {
        quiet: true,
        env: { CI: '1', EXPO_NO_TELEMETRY: '1' },
      });
      if (code !== 0) throw new Error(`The browser build failed:\n${output}`);
      speedUpFirstPage(join(ROOT, 'dist'));
    },
  );
}

/** Possible commands for Chromium or Chrome. The headless shell comes first, because it halves the duration of the end-to-end tests. */
const BROWSERS = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

export function findBrowser() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return BROWSERS.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) => existsSync(path));
}

/** Installs Chromium for the end-to-end tests if it is missing. This only works for root on Debian. */
export function installBrowser() {
  if (findBrowser()) return;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium-headless-shell'], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
  if (!findBrowser()) throw new Error('The end-to-end tests need Chromium. Install it, or set CHROMIUM_PATH to its path.');
}

/** Starts a separate mock server on a free port. */
export function startShop() {
  return new Promise((resolve, reject) => {
    const child = spawn(bin('tsx'), ['local-shop/server.ts', '--port', '0'], { cwd: ROOT });
    const stop = () => void child.kill();
    process.on('exit', stop);
    let output = '';
    child.stdout.on('data', (part) => {
      output += part;
      const origin = /http:\/\/localhost:\d+/.exec(output)?.[0];
      if (origin) resolve({ origin, stop });
    });
    child.stderr.on('data', (part) => (output += part));
    child.on('exit', () => reject(new Error(`The mock server did not start:\n${output}`)));
  });
}
