import type { Page } from 'playwright-core';

/** Opens the app for the first time. The sign-in that it begins with can wait. */
export async function arrive(page: Page, open: (path?: string) => Promise<void>, path?: string): Promise<void> {
  await open(path);
  await page.getByTestId('skip').click();
}
