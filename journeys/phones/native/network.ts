/** The device's connection to the mock server. Keeps cookies, as the native HTTP client does, and rejects all other hosts. */
export class Network {
  private readonly cookies = new Map<string, string>();

  constructor(private readonly origin: string) {}

  async fetch(url: string, { headers, ...init }: RequestInit = {}): Promise<Response> {
    if (!url.startsWith(this.origin)) throw new Error(`The simulated device has no connection to ${url}`);
    const cookie = [...this.cookies].map((pair) => pair.join('=')).join('; ');
    const response = await fetch(url, { ...init, headers: { ...(headers as Record<string, string>), cookie } });
    for (const cookieHeader of response.headers.getSetCookie()) {
      const [, name = '', value = ''] = /^([^=]*)=([^;]*)/.exec(cookieHeader) ?? [];
      this.cookies.set(name, value);
    }
    return response;
  }

  /**
   * Sends a request that the app itself doesn't send, for example to change a setting of the mock server.
   * With `data`, it is a POST request.
   */
  async callMockServer(path: string, data?: object): Promise<unknown> {
    const isForm = data instanceof URLSearchParams;
    const json = { headers: { 'content-type': 'application/json' }, body: JSON.stringify(data) };
    const response = await this.fetch(this.origin + path, data && { method: 'POST', ...(isForm ? { body: data } : json) });
    if (!response.ok) throw new Error(`${path}: ${response.status} ${await response.text()}`);
    return response.json();
  }
}
