/** The generated files change with the framework: a place that is gone must stop the build, not the service. */
export function insertAfter(source: string, anchor: RegExp, lines: string): string {
  const place = anchor.exec(source);
  if (!place) throw new Error(`The generated project has no line like ${anchor}`);
  const end = place.index + place[0].length;
  return `${source.slice(0, end)}\n${lines}${source.slice(end)}`;
}
