import assert from 'node:assert/strict';

import { journey } from './harness';
import { returning } from './returning';

const popups = [
  ['message', 'closeButton', true],
  ['promotion', 'imagePopup-closeButton', false],
  ['film', 'closeVideo', false],
  ['update', 'cancelButton', true],
] as const;
for (const [kind, way, comesBack] of popups) {
  journey(`the home page tells its ${kind} ${comesBack ? 'at each launch' : 'once'}`, async ({ page, open, setFlags }) => {
    await returning(page);
    await setFlags({ shop_popup: kind });
    await open();
    await page.getByTestId(way).click();
    await page.getByTestId(way).waitFor({ state: 'detached' });
    await open();
    await page.getByTestId('page-home').getByText('Best sellers').waitFor();
    await page.waitForTimeout(500);
    assert.equal(await page.getByTestId(way).count(), comesBack ? 1 : 0);
  });
}

journey('what the home page has to say waits behind a product opened by a link', async ({ page, open, setFlags }) => {
  await returning(page);
  await setFlags({ shop_popup: 'message' });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').waitFor();
  await page.waitForTimeout(500);
  assert.equal(await page.getByTestId('closeButton').count(), 0);
  await page.getByTestId('goBack').click();
  await page.getByTestId('closeButton').click();
});

journey('the daily store opens although its categories failed at the launch', async ({ page, open, fault, expectErrors }) => {
  expectErrors(/500|Failed to load resource/);
  await returning(page);
  await fault({ path: 'klvd/v2/categories', kind: 'status', status: 500, times: 1 });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').getByText('Staples').waitFor();
});
