/** The phone's way to the shop. Like the system's own, it keeps the cookies; nothing else can be reached. */
export class Network {
  private readonly cookies = new Map<string, string>();
  /** Calls that were answered with an error. */
  readonly refusals: string[] = [];

  constructor(private readonly origin: string) {}

  async ask(url: string, { method = 'GET', headers = {}, body }: { method?: string; headers?: Record<string, string>; body?: BodyInit | null } = {}): Promise<Response> {
    if (!url.startsWith(this.origin)) throw new Error(`Nobody answers at ${url}`);
    const cookie = [...this.cookies].map((pair) => pair.join('=')).join('; ');
    const response = await fetch(url, { method, body, headers: { ...headers, cookie } });
    for (const line of response.headers.getSetCookie()) {
      const [, name = '', value = ''] = /^([^=]*)=([^;]*)/.exec(line) ?? [];
      this.cookies.set(name, value);
    }
    if (!response.ok) this.refusals.push(`${response.status} ${method} ${url}`);
    return response;
  }

  async askShop(path: string, question?: object): Promise<unknown> {
    const response = await this.ask(this.origin + path, question && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(question) });
    return response.json();
  }
}
