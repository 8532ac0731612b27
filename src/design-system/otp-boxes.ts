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
  // What is copied out of a message brings its blanks along. A whole code also replaces a refused one, which would else be sent again.
  const code = text.replace(/\s/g, '');
  if (/^\d+$/.test(code) && code.length === boxes.length) return { boxes: [...code], focus: boxes.length - 1 };
  if (!/^\d*$/.test(text)) return undefined;
  if (text && boxes.every(Boolean)) return undefined;
  return { boxes: boxes.map((digit, place) => (place === index ? text.slice(-1) : digit)), focus: text ? index + 1 : index - 1 };
}
