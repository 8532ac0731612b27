/**
 * Returns the app link inside an Android intent URL, such as "intent://pay?…#Intent;scheme=upi;…;end", and other URLs
 * unchanged. Payment pages use intent URLs, but `Linking` can't open them.
 */
export function toAppLink(url: string): string {
  const [, target, scheme] = /^intent:([^#]*)#Intent;(?:.*;)?scheme=([^;]+);/i.exec(url) ?? [];
  return scheme ? `${scheme}:${target}` : url;
}
