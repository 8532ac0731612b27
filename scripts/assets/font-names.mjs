/**
 * Gives a font new names by splitting the file into its tables, replacing the name table and
 * joining everything again. A new name table can have another length, so the offsets, lengths and
 * checksums in the directory are all written anew. The checksum of the whole file comes last,
 * because it covers all other bytes.
 */
const HEAD_CHECKSUM_AT = 8;
const FONT_CHECKSUM = 0xb1b0afba;

/**
 * Fills data with zeros up to a multiple of 4 bytes: 5 bytes get 3 more, 8 bytes get none.
 */
const padded = (data) => Buffer.concat([data, Buffer.alloc(-data.length & 3)]);

function checksum(data) {
  const words = padded(data);
  let sum = 0;
  for (let at = 0; at < words.length; at += 4) sum = (sum + words.readUInt32BE(at)) >>> 0;
  return sum;
}

/**
 * The table data are views into the font, not copies, so writing to them would change the caller's
 * buffer.
 */
function readTables(font) {
  return Array.from({ length: font.readUInt16BE(4) }, (_, i) => {
    const entry = 12 + 16 * i;
    const start = font.readUInt32BE(entry + 8);
    return { tag: font.toString('latin1', entry, entry + 4), data: font.subarray(start, start + font.readUInt32BE(entry + 12)) };
  });
}

function writeTables(font, tables) {
  const header = Buffer.alloc(12 + 16 * tables.length);
  font.copy(header, 0, 0, 12);
  let start = header.length;
  tables.forEach(({ tag, data }, i) => {
    const entry = 12 + 16 * i;
    header.write(tag, entry, 'latin1');
    header.writeUInt32BE(checksum(data), entry + 4);
    header.writeUInt32BE(start, entry + 8);
    // The directory holds the length without padding, while the next table starts after the
    // padding: a 5-byte table takes up 8.
    header.writeUInt32BE(data.length, entry + 12);
    start += padded(data).length;
  });
  return Buffer.concat([header, ...tables.map(({ data }) => padded(data))]);
}

function readNames(table) {
  const texts = table.readUInt16BE(4);
  const names = new Map();
  for (let i = 0; i < table.readUInt16BE(2); i++) {
    const entry = 6 + 12 * i;
    // Keeps only Windows names, which are UTF-16. If an ID occurs in several languages, the last
    // one wins.
    if (table.readUInt16BE(entry) !== 3) continue;
    const start = texts + table.readUInt16BE(entry + 10);
    // Copied first, because swap16 changes the bytes in place.
    const text = Buffer.from(table.subarray(start, start + table.readUInt16BE(entry + 8)));
    names.set(table.readUInt16BE(entry + 6), text.swap16().toString('utf16le'));
  }
  return names;
}

function writeNames(names) {
  const entries = [...names].toSorted(([a], [b]) => a - b).map(([id, text]) => ({ id, text: Buffer.from(text, 'utf16le').swap16() }));
  const header = Buffer.alloc(6 + 12 * entries.length);
  header.writeUInt16BE(entries.length, 2);
  header.writeUInt16BE(header.length, 4);
  let start = 0;
  entries.forEach(({ id, text }, i) => {
    [3, 1, 0x409, id, text.length, start].forEach((value, field) => header.writeUInt16BE(value, 6 + 12 * i + 2 * field));
    start += text.length;
  });
  return Buffer.concat([header, ...entries.map(({ text }) => text)]);
}

/** Renames a font. iOS finds fonts by the names inside the file, not by the file name. */
export function renameFont(font, family, style) {
  const tables = readTables(font).map(({ tag, data }) => {
    if (tag === 'head') {
      const head = Buffer.from(data);
      // The file checksum is defined with this field as zero.
      head.writeUInt32BE(0, HEAD_CHECKSUM_AT);
      return { tag, data: head };
    }
    if (tag !== 'name') return { tag, data };
    const names = readNames(data);
    const own = { 1: family, 2: style, 3: `${family}-${style}`, 4: `${family} ${style}`, 6: `${family}-${style}` };
    for (const [id, text] of Object.entries(own)) names.set(Number(id), text);
    // These IDs hold the typographic family, its style and a PostScript prefix, which would still
    // carry the old name.
    for (const id of [16, 17, 25]) names.delete(id);
    return { tag, data: writeNames(names) };
  });
  const renamed = writeTables(font, tables);
  const head = 12 + 16 * tables.findIndex(({ tag }) => tag === 'head');
  renamed.writeUInt32BE((FONT_CHECKSUM - checksum(renamed)) >>> 0, renamed.readUInt32BE(head + 8) + HEAD_CHECKSUM_AT);
  return renamed;
}
