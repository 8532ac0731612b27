/** An app that is opened out of sight draws nothing. */
const LONGEST_WAIT_MS = 500;

/** Settles once the screen shows what has been drawn so far: for work that nobody looks at. */
export function afterDrawing(): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, LONGEST_WAIT_MS);
    requestAnimationFrame(() => setTimeout(resolve));
  });
}
