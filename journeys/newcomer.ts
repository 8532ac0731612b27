import type { Page } from 'playwright-core';

/** Opens the app for the first time and skips the sign-in screen. */
export async function arrive(page: Page, open: (path?: string) => Promise<void>, path?: string): Promise<void> {
  await open(path);
  await page.getByTestId('skip').click();
}
