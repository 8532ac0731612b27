import type { Page } from 'playwright-core';

/** Former pages stay below the one that shows, with the same marks. */
export const seen = (page: Page, id: string | RegExp) => page.getByTestId(id).filter({ visible: true }).first();
export const press = (page: Page, id: string | RegExp) => seen(page, id).click();

/** On a list that has just been opened. It moves once more while it is drawn: a press at a place could miss. */
export const pressOnNewList = (page: Page, id: string | RegExp) => seen(page, id).dispatchEvent('click');
