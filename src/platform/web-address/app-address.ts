/** Pages in Android's browser write the address of another app as "intent://pay?…#Intent;scheme=upi;…;end", which only that browser reads. */
export function toAppAddress(url: string): string {
  const [, place, scheme] = /^intent:([^#]*)#Intent;(?:.*;)?scheme=([^;]+);/i.exec(url) ?? [];
  return scheme ? `${scheme}:${place}` : url;
}
