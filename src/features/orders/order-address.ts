const PHONE = 'T';
const LANDMARK = 'Land Mark';

const labelOf = (line: string | undefined): string => line?.split(':')[0] ?? '';
export const getLastAttribute = (lines: readonly string[]): string => labelOf(lines.at(-1));

/** Where the telephone's line stands: last, or before the landmark. -1 when there is none. */
function findPhoneLine(lines: readonly string[]): number {
  const at = getLastAttribute(lines) === LANDMARK ? lines.length - 2 : lines.length - 1;
  return labelOf(lines[at]) === PHONE ? at : -1;
}

/** The address on one line, without the telephone number that the shop writes into it. */
export function sanitizeAddress(text: string | null): string | null {
  if (!text) return null;
  const lines = text.trim().split('\n');
  const phoneLine = findPhoneLine(lines);
  const others = lines.filter((_, index) => index !== phoneLine);
  return phoneLine < 0 || !others.length ? text : others.join(', ');
}

export function getPhoneFromAddress(text: string | null): string | null {
  if (!text) return null;
  const lines = text.trim().split('\n');
  return lines[findPhoneLine(lines)]?.split(':').at(-1)?.trim() ?? '';
}
