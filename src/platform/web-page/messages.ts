import type { PageMessage } from './types';

/** The script that calls a function of the page. */
export function toCallScript(functionName: string, values: unknown[]): string {
  // Two line ends that JSON allows in a text end a line of script in older web views.
  const json = (value: unknown) =>
    (JSON.stringify(value) ?? 'null').replace(/[\u2028\u2029]/g, (end) => `\\u${end.charCodeAt(0).toString(16)}`);
  return `${functionName}(${values.map(json).join(',')});true;`;
}

/** Nothing for what is not a record written as JSON. */
export function readPageMessage(text: unknown): PageMessage | undefined {
  try {
    const message = JSON.parse(String(text)) as unknown;
    return typeof message === 'object' && message ? (message as PageMessage) : undefined;
  } catch {
    return undefined;
  }
}
