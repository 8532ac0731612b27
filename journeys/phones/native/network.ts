/** The device's connection to the local shop. Keeps cookies, as the native HTTP client does, and rejects all other hosts. */
export class Network {
  private readonly cookies = new Map<string, string>();

  constructor(private readonly origin: string) {}

  async ask(url: string, { headers, ...question }: RequestInit = {}): Promise<Response> {
    if (!url.startsWith(this.origin)) throw new Error(`Nobody answers at ${url}`);
    const cookie = [...this.cookies].map((pair) => pair.join('=')).join('; ');
    const answer = await fetch(url, { ...question, headers: { ...(headers as Record<string, string>), cookie } });
    for (const line of answer.headers.getSetCookie()) {
      const [, name = '', value = ''] = /^([^=]*)=([^;]*)/.exec(line) ?? [];
      this.cookies.set(name, value);
    }
    return answer;
  }

  /**
   * Sends a request that the app itself doesn't send, such as a setting of the local shop. With a
   * form or an object, it is a POST request.
   */
  async askShop(path: string, question?: object): Promise<unknown> {
    const isForm = question instanceof URLSearchParams;
    const record = { headers: { 'content-type': 'application/json' }, body: JSON.stringify(question) };
    const answer = await this.ask(this.origin + path, question && { method: 'POST', ...(isForm ? { body: question } : record) });
    if (!answer.ok) throw new Error(`${path}: ${answer.status} ${await answer.text()}`);
    return answer.json();
  }
}
