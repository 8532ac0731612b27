export interface Asked {
  method: string;
  path: string;
  query: Record<string, string>;
  /** The fields of the form body. */
  form: Record<string, string>;
}

/** Mocked responses, by the end of the request path. An Error fails the request. A function is called for each request. */
export type Answers = Record<string, unknown | ((asked: Asked) => unknown)>;

/** Mocks the server. `asked` returns the requests to a path. Paths without a mocked response get an empty object. */
export function serve(answers: Answers): { asked(end: string): Asked[]; answer(more: Answers): void } {
  const calls: Asked[] = [];
  const fields = (text: string) => Object.fromEntries(new URLSearchParams(text));
  globalThis.fetch = (async (address: string, { method = 'GET', body = '' }: { method?: string; body?: string } = {}) => {
    const { pathname, search } = new URL(address, 'http://localhost');
    const asked: Asked = { method, path: pathname, query: fields(search), form: fields(body) };
    calls.push(asked);
    const end = Object.keys(answers)
      .filter((each) => pathname.endsWith(each))
      .sort((a, b) => b.length - a.length)[0];
    const given = end === undefined ? {} : answers[end];
    const answer: unknown = await (typeof given === 'function' ? given(asked) : given);
    if (answer instanceof Error) throw answer;
    return { ok: true, status: 200, headers: new Map(), text: async () => JSON.stringify(answer) };
  }) as unknown as typeof fetch;
  return { asked: (end) => calls.filter(({ path }) => path.endsWith(end)), answer: (more) => void Object.assign(answers, more) };
}
