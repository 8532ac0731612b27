import type { PageMessage } from './types';

/** Returns a script that calls a function of the page. */
export function toCallScript(functionName: string, values: unknown[]): string {
  // JSON allows the line separators U+2028 and U+2029 in strings. In a script, older web views reject such strings.
  const json = (value: unknown) =>
    (JSON.stringify(value) ?? 'null').replace(/[\u2028\u2029]/g, (end) => `\\u${end.charCodeAt(0).toString(16)}`);
  return `${functionName}(${values.map(json).join(',')});true;`;
}

/** Parses a message from the page. Returns undefined for invalid JSON, and for simple values such as numbers and null. */
export function readPageMessage(text: unknown): PageMessage | undefined {
  try {
    const message = JSON.parse(String(text)) as unknown;
    return typeof message === 'object' && message ? (message as PageMessage) : undefined;
  } catch {
    return undefined;
  }
}
