/** Firebase Analytics rejects events with longer names. */
const MAX_NAME_LENGTH = 40;

/** Returns a short hash of an event name. It keeps two long names with the same beginning distinct after shortening. */
function hashOf(name: string): string {
  let hash = 0;
  for (const character of name) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return hash.toString(36).padStart(7, '0');
}

/** Returns the event name for Firebase: the name itself, or a shortened one if it is too long. */
export function toFirebaseName(name: string): string {
  if (name.length <= MAX_NAME_LENGTH) return name;
  const suffix = `_${hashOf(name)}`;
  return name.slice(0, MAX_NAME_LENGTH - suffix.length) + suffix;
}
