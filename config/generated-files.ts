import { CodeGenerator } from 'expo/config-plugins';

interface Insertion {
  /** Marks the inserted lines, so that a second run replaces them. */
  tag: string;
  after: RegExp;
  lines: string;
  comment?: '//' | '#';
}

/**
 * Inserts lines below the first line that matches `after`, in a file that Expo has generated. Throws if no line matches.
 * Otherwise, the app could lack the inserted code after an update of Expo.
 */
export function insert(source: string, { tag, after, lines, comment = '//' }: Insertion): string {
  return CodeGenerator.mergeContents({ src: source, newSrc: lines, tag: `kelvaro-${tag}`, anchor: after, offset: 1, comment }).contents;
}
