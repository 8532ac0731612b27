import { CodeGenerator } from 'expo/config-plugins';

interface Insertion {
  /** Names the lines, so that a second run replaces them. */
  tag: string;
  after: RegExp;
  lines: string;
  comment?: '//' | '#';
}

/** The generated files change with the framework: a place that is gone must stop the build, not the service. */
export function insert(source: string, { tag, after, lines, comment = '//' }: Insertion): string {
  return CodeGenerator.mergeContents({ src: source, newSrc: lines, tag: `kelvaro-${tag}`, anchor: after, offset: 1, comment }).contents;
}
