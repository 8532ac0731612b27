interface Entered {
  boxes: string[];
  /** Index of the box to focus next. */
  focus: number;
}

/**
 * Applies an input to the box at `index`. Returns the new content of all boxes and the box to focus next, or undefined if the input is
 * ignored. `text` is the new content of the box, for example its old digit followed by the typed one, or a complete code that was
 * pasted or suggested by the device.
 */
export function enterInBox(boxes: string[], index: number, text: string): Entered | undefined {
  // A pasted code may contain spaces. If it is complete, it replaces all boxes, even if they still contain a rejected code.
  const code = text.replace(/\s/g, '');
  if (/^\d+$/.test(code) && code.length === boxes.length) return { boxes: [...code], focus: boxes.length - 1 };
  if (!/^\d*$/.test(text)) return undefined;
  if (text && boxes.every(Boolean)) return undefined;
  return { boxes: boxes.map((digit, position) => (position === index ? text.slice(-1) : digit)), focus: text ? index + 1 : index - 1 };
}
