import { readFileSync } from 'node:fs';
import { after, before, test } from 'node:test';
import vm from 'node:vm';

import { getConfig } from 'expo/config';

import { findPhoneApp } from '../../scripts/lib/phone-apps.mjs';
import { ROOT, startShop } from '../../scripts/lib/project.mjs';

import type { System } from './package-methods';
import { Phone } from './phone';
import { buy } from './purchase';

/** The build's settings, which the native side hands to the app. */
function readManifest(origin: string): object {
  for (const address of ['API', 'WEBSITE', 'STATIC']) process.env[`KELVARO_${address}_URL`] = `${origin}/`;
  return getConfig(ROOT, { isPublicConfig: true, skipSDKVersionRequirement: true }).exp;
}

/** Runs what phones of this system run, from the bundle that they get. */
export function runOn(system: System): void {
  const file = findPhoneApp(system);
  const app = new vm.Script(readFileSync(file, 'utf8'), { filename: file });
  let shop: Awaited<ReturnType<typeof startShop>>;
  before(async () => {
    shop = await startShop();
  });
  after(() => shop.stop());

  const onPhone = (name: string, walk: (phone: Phone) => Promise<void>) =>
    test(`${system}: ${name}`, async () => {
      const phone = new Phone(system, shop.origin, readManifest(shop.origin));
      try {
        phone.start(app);
        await walk(phone);
        if (phone.problems.length > 0) throw new Error(phone.problems.join('\n'));
      } finally {
        phone.stop();
      }
    });

  onPhone('from the first launch to a paid order', buy);
}
