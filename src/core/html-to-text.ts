const BLOCK_ENDS = /<\/(?:p|div|h[1-6]|ul|ol|li|dl|dt|dd|blockquote|pre|hr|table|tr|td|th|section|article|header|footer|main|aside)\s*>/gi;

// "&amp;" must come first, because server texts are often escaped twice: "&amp;lt;" becomes "&lt;" and then "<".
const NAMED_ENTITIES: readonly (readonly [RegExp, string])[] = [
  [/&amp;/gi, '&'],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
  [/&nbsp;/gi, ' '],
  [/&quot;/gi, '"'],
  [/&#39;/gi, "'"],
  [/&apos;/gi, "'"],
  [/&copy;/gi, '\u00A9'],
  [/&reg;/gi, '\u00AE'],
  [/&trade;/gi, '\u2122'],
  [/&euro;/gi, '\u20AC'],
  [/&pound;/gi, '\u00A3'],
  [/&yen;/gi, '\u00A5'],
  [/&cent;/gi, '\u00A2'],
];

function decodeEntities(text: string): string {
  return NAMED_ENTITIES.reduce((result, [entity, character]) => result.replace(entity, character), text)
    .replace(/&#(\d+);/g, (reference, digits: string) => {
      const code = Number(digits);
      const isPlain = (code >= 32 && code <= 126) || (code >= 160 && code <= 8364);
      return isPlain ? String.fromCharCode(code) : reference;
    })
    .replace(/&#x([0-9a-f]+);/gi, (reference, digits: string) => {
      const code = parseInt(digits, 16);
      return code <= 0x10ffff ? String.fromCodePoint(code) : reference;
    });
}

function collapseWhitespace(text: string): string {
  if (/^\s$/.test(text)) return text;
  return text
    .replace(/[ \t]+/g, ' ')
    .replace(/\n{3,}/g, '\n\n')
    .split('\n')
    .map((line) => line.trim())
    .join('\n')
    .trim();
}

/** Converts HTML from the server to plain text. */
export function htmlToText(html: unknown): string {
  if (typeof html !== 'string') return '';
  const lines = html.replace(/<br\s*\/?>/gi, '\n').replace(BLOCK_ENDS, '\n');
  return collapseWhitespace(decodeEntities(lines.replace(/<[^>]*>/g, '')));
}
