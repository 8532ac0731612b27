/** The digits of scripts that are common in India and the Gulf, each from zero to nine. */
const OTHER_DIGITS = [
  '٠١٢٣٤٥٦٧٨٩',
  '۰۱۲۳۴۵۶۷۸۹',
  '०१२३४५६७८९',
  '০১২৩৪৫৬৭৮৯',
  '੦੧੨੩੪੫੬੭੮੯',
  '૦૧૨૩૪૫૬૭૮૯',
  '୦୧୨୩୪୫୬୭୮୯',
  '௦௧௨௩௪௫௬௭௮௯',
  '౦౧౨౩౪౫౬౭౮౯',
  '೦೧೨೩೪೫೬೭೮೯',
  '൦൧൨൩൪൫൬൭൮൯',
].join('');

/** Converts the digits of other scripts to 0-9, the only ones that the servers understand. */
export const toPlainDigits = (text: string): string =>
  text.replace(/[^ -~]/g, (character) => {
    const index = OTHER_DIGITS.indexOf(character);
    return index < 0 ? character : String(index % 10);
  });
