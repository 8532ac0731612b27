/** The phone's way to the shop. Like the system's own, it keeps the cookies; nothing else can be reached. */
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

  /** For what the shop does beside the app; a question with a form or a record changes something. */
  async askShop(path: string, question?: object): Promise<unknown> {
    const isForm = question instanceof URLSearchParams;
    const record = { headers: { 'content-type': 'application/json' }, body: JSON.stringify(question) };
    const answer = await this.ask(this.origin + path, question && { method: 'POST', ...(isForm ? { body: question } : record) });
    if (!answer.ok) throw new Error(`${path}: ${answer.status} ${await answer.text()}`);
    return answer.json();
  }
}
