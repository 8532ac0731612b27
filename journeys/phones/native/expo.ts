/*
 * Implements in JavaScript the classes that Expo's packages extend and an HTTP module built on
 * them. A request receives its response object at construction and fills it in `start`, so the
 * response holds only defaults until that promise resolves. Both inherit event handling, whose
 * listeners belong to each instance.
 */
import type { Network } from './network';

type Listener = (...args: unknown[]) => void;

// EventEmitter, NativeModule, SharedObject and SharedRef are classes that Expo's native core provides to JavaScript.
class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    const listeners = this.listeners.get(event) ?? new Set();
    // `Set.add` returns the set, so this stores a new set or puts the existing one back. Adding
    // the same function twice for one event registers it once, and a single removal drops it.
    this.listeners.set(event, listeners.add(listener));
    return { remove: () => this.removeListener(event, listener) };
  }
  removeListener(event: string, listener: Listener): void {
    this.listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string): void {
    this.listeners.delete(event);
  }
  emit(event: string, ...args: unknown[]): void {
    // This iterates the live set, so a listener removed during the event before its turn is not
    // called.
    for (const listener of this.listeners.get(event) ?? []) listener(...args);
  }
  listenerCount(event: string): number {
    return this.listeners.get(event)?.size ?? 0;
  }
}
export class NativeModule extends EventEmitter {}
export class SharedObject extends EventEmitter {
  release(): void {}
}
export class SharedRef extends SharedObject {}

export const makeExpo = (modules: object) => ({
  EventEmitter,
  NativeModule,
  SharedObject,
  SharedRef,
  modules,
  uuidv4: () => crypto.randomUUID(),
  getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
});

/** The native module behind Expo's `fetch`. */
export function makeFetchModule(network: Network) {
  class NativeResponse extends SharedObject {
    _rawHeaders: [string, string][] = [];
    status = 0;
    statusText = '';
    url = '';
    redirected = false;
    body = new ArrayBuffer(0);

    async startStreaming() {
      return new Uint8Array(this.body);
    }
    cancelStreaming(): void {}
    async arrayBuffer() {
      return this.body;
    }
    async text() {
      return new TextDecoder().decode(this.body);
    }
  }

  class NativeRequest extends SharedObject {
    constructor(private readonly response: NativeResponse) {
      super();
    }
    async start(url: string, { method, headers }: { method: string; headers: [string, string][] }, body: Uint8Array<ArrayBuffer> | null) {
      const response = await network.fetch(url, { method, headers: Object.fromEntries(headers), body });
      const { status, statusText } = response;
      // The body is awaited before `Object.assign` runs, so a failed download leaves the
      // response's fields unchanged.
      Object.assign(this.response, { url, status, statusText, _rawHeaders: [...response.headers], body: await response.arrayBuffer() });
    }
    cancel(): void {}
  }

  return { NativeRequest, NativeResponse };
}
