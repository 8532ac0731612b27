/**
 * Returns the app link inside an Android intent URL, such as "intent://pay?…#Intent;scheme=upi;…;end". Payment pages use
 * these URLs, but only Android's browser understands them.
 */
export function toAppLink(url: string): string {
  const [, target, scheme] = /^intent:([^#]*)#Intent;(?:.*;)?scheme=([^;]+);/i.exec(url) ?? [];
  return scheme ? `${scheme}:${target}` : url;
}
