import type { Page, Route } from 'playwright-core';

/** Holds back matching requests until the returned function is called. By default, they are then sent to the server. */
export async function holdRequests(
  page: Page,
  url: string | RegExp,
  finish = (route: Route): Promise<void> => route.continue(),
): Promise<() => void> {
  let release = (): void => undefined;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(url, (route) => released.then(() => finish(route)));
  return release;
}

/**
 * Lets the server process the next matching request, but drops the response. Use this instead of the mock server's fault
 * "lost-response" if the browser must not repeat the request: it repeats some requests when the server closes the connection.
 */
export async function dropNextResponse(page: Page, url: string | RegExp): Promise<void> {
  await page.route(url, (route) => route.fetch().then(() => route.abort('connectionreset')), { times: 1 });
}

/** Edits the JSON of all matching responses. */
export async function editResponses(
  page: Page,
  url: string | RegExp,
  edit: (json: Record<string, Record<string, unknown> | undefined>) => void,
): Promise<void> {
  await page.route(url, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    edit(json);
    await route.fulfill({ response, json });
  });
}
