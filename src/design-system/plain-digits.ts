/** The digits of scripts that are common in India and GCC countries, each from zero to nine. */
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

/** Converts digits of other scripts to 0-9, for example the Arabic ٣ to 3. The servers understand only 0-9. */
export const toPlainDigits = (text: string): string =>
  text.replace(/[^ -~]/g, (character) => {
    const index = OTHER_DIGITS.indexOf(character);
    return index < 0 ? character : String(index % 10);
  });
