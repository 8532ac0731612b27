export interface MockRequest {
  method: string;
  path: string;
  query: Record<string, string>;
  /** The fields of the form body. */
  form: Record<string, string>;
}

/** Mocked responses, by the end of the request path. An Error fails the request. A function is called for each request. */
export type MockResponses = Record<string, unknown | ((request: MockRequest) => unknown)>;

/**
 * Mocks the server. Paths without a mocked response get an empty object. `requestsTo` returns the requests whose path ends with
 * `end`, and `respondWith` adds or replaces entries of `responses`.
 */
export function mockServer(responses: MockResponses): { requestsTo(end: string): MockRequest[]; respondWith(more: MockResponses): void } {
  const requests: MockRequest[] = [];
  const fields = (text: string) => Object.fromEntries(new URLSearchParams(text));
  globalThis.fetch = (async (address: string, { method = 'GET', body = '' }: { method?: string; body?: string } = {}) => {
    const { pathname, search } = new URL(address, 'http://localhost');
    const request: MockRequest = { method, path: pathname, query: fields(search), form: fields(body) };
    requests.push(request);
    const end = Object.keys(responses)
      .filter((each) => pathname.endsWith(each))
      .sort((a, b) => b.length - a.length)[0];
    const mock = end === undefined ? {} : responses[end];
    const response: unknown = await (typeof mock === 'function' ? mock(request) : mock);
    if (response instanceof Error) throw response;
    return { ok: true, status: 200, headers: new Map(), text: async () => JSON.stringify(response) };
  }) as unknown as typeof fetch;
  return {
    requestsTo: (end) => requests.filter(({ path }) => path.endsWith(end)),
    respondWith: (more) => void Object.assign(responses, more),
  };
}
