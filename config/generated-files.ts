import { CodeGenerator } from 'expo/config-plugins';

interface Insertion {
  /** Marks the inserted lines, so that a second run replaces them. */
  tag: string;
  after: RegExp;
  lines: string;
  comment?: '//' | '#';
}

/**
 * Inserts lines into a file that Expo has generated. Throws if no line matches `after`, because a new Expo version may generate
 * other files. Without the error, the build would succeed, but the app would lack the inserted code.
 */
export function insert(source: string, { tag, after, lines, comment = '//' }: Insertion): string {
  return CodeGenerator.mergeContents({ src: source, newSrc: lines, tag: `kelvaro-${tag}`, anchor: after, offset: 1, comment }).contents;
}
