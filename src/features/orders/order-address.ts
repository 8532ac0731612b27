const PHONE = 'T';
const LANDMARK = 'Land Mark';

const labelOf = (line: string | undefined): string => line?.split(':')[0] ?? '';
export const getLastAttribute = (lines: readonly string[]): string => labelOf(lines.at(-1));

/** Returns the index of the line with the phone number, or -1 if there is none. Only the landmark can come after this line. */
function findPhoneLine(lines: readonly string[]): number {
  const at = getLastAttribute(lines) === LANDMARK ? lines.length - 2 : lines.length - 1;
  return labelOf(lines[at]) === PHONE ? at : -1;
}

/**
 * Returns the address on a single line, without the phone number that the server adds. An address without a phone number
 * stays as it is.
 */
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
