/** The digits that phones in India and the Gulf write, each ten from zero to nine. */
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

/** What was typed in the phone's own digits, in those that the servers read. */
export const toPlainDigits = (text: string): string =>
  text.replace(/[^ -~]/g, (character) => {
    const place = OTHER_DIGITS.indexOf(character);
    return place < 0 ? character : String(place % 10);
  });
