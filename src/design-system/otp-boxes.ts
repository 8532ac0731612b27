interface Entered {
  boxes: string[];
  /** The box that is typed in next. */
  focus: number;
}

/**
 * What a text in one of the boxes makes of all of them; nothing when it changes none. `text` is what the box holds now:
 * its digit with the typed one behind it, or a whole code that was pasted or offered by the phone.
 */
export function enterInBox(boxes: string[], index: number, text: string): Entered | undefined {
  if (!/^\d*$/.test(text)) return undefined;
  // Also in place of a refused code, which would else be sent again.
  if (text.length === boxes.length) return { boxes: [...text], focus: boxes.length - 1 };
  if (text && boxes.every(Boolean)) return undefined;
  return { boxes: boxes.map((digit, place) => (place === index ? text.slice(-1) : digit)), focus: text ? index + 1 : index - 1 };
}
