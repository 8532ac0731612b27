import type { Page } from 'playwright-core';

/** Finds the visible element. Screens below the top one stay mounted, with the same test IDs. */
export const seen = (page: Page, id: string | RegExp) => page.getByTestId(id).filter({ visible: true }).first();
export const press = (page: Page, id: string | RegExp) => seen(page, id).click();

/**
 * Taps an element of a list that has just opened. The list moves once more while it
 * renders, so a click at a position could miss.
 */
export const pressOnNewList = (page: Page, id: string | RegExp) => seen(page, id).dispatchEvent('click');
