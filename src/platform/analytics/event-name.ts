/** The service drops events with longer names. */
const LONGEST_NAME = 40;

/** A short mark that keeps apart names which begin alike. */
function markOf(name: string): string {
  let hash = 0;
  for (const character of name) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return hash.toString(36).padStart(7, '0');
}

/** The name that an event has for the service: its own, or one that fits. */
export function toServiceName(name: string): string {
  if (name.length <= LONGEST_NAME) return name;
  const mark = `_${markOf(name)}`;
  return name.slice(0, LONGEST_NAME - mark.length) + mark;
}
