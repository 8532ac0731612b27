import type { PageMessage } from './types';

/** Returns a script that calls a function of the page. */
export function toCallScript(functionName: string, values: unknown[]): string {
  // JSON allows the line separators U+2028 and U+2029 in strings, but older web views end the line of a script there.
  const json = (value: unknown) =>
    (JSON.stringify(value) ?? 'null').replace(/[\u2028\u2029]/g, (end) => `\\u${end.charCodeAt(0).toString(16)}`);
  return `${functionName}(${values.map(json).join(',')});true;`;
}

/** Returns undefined unless the text is a JSON object. */
export function readPageMessage(text: unknown): PageMessage | undefined {
  try {
    const message = JSON.parse(String(text)) as unknown;
    return typeof message === 'object' && message ? (message as PageMessage) : undefined;
  } catch {
    return undefined;
  }
}
