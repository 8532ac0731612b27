import type { Locator, Page } from 'playwright-core';

/** Returns the first visible match. Screens below the top one stay mounted, and may contain the same texts and test IDs. */
export const firstVisible = (locator: Locator): Locator => locator.filter({ visible: true }).first();

/** Returns the first visible element with the test ID. */
export const visible = (page: Page, id: string | RegExp): Locator => firstVisible(page.getByTestId(id));
export const tap = (page: Page, id: string | RegExp): Promise<void> => visible(page, id).click();
export const waitForText = (page: Page, text: string | RegExp): Promise<void> => firstVisible(page.getByText(text)).waitFor();

/** Taps the element twice before the app can re-render and cover the element with a loader. */
export const tapTwice = (page: Page, id: string): Promise<void> =>
  visible(page, id).evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });

/**
 * Taps an element of a list that has just opened. The list moves once more while it
 * renders, so a click at a position could miss.
 */
export const tapInNewList = (page: Page, id: string | RegExp): Promise<void> => visible(page, id).dispatchEvent('click');

/** Scrolls the home screen until the element is rendered. */
export async function scrollTo(page: Page, element: Locator): Promise<Locator> {
  await page.getByTestId('page-home').waitFor();
  await page.mouse.move(200, 500);
  for (let turns = 0; turns < 60 && !(await element.count()); turns += 1) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(200);
  }
  return element.first();
}

/** Waits until the element has stopped moving and is not covered, for example until a sheet has opened. */
export const waitUntilStill = (locator: Locator): Promise<void> => locator.click({ trial: true });

/** Waits until the condition is true, and fails with `message` if that takes too long. */
export async function waitUntil(page: Page, condition: () => Promise<boolean>, message: string): Promise<void> {
  for (let attempts = 0; attempts < 120; attempts += 1) {
    if (await condition()) return;
    await page.waitForTimeout(250);
  }
  throw new Error(message);
}
