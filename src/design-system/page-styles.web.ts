import { shippedFile } from '@/platform/shipped-file';

import { FontWeights, TEXT_FONT, colors } from './tokens';

interface Face {
  family: string;
  weight: string;
  file: number;
  /** Text shows at once in another font; an icon waits, since any other font draws a box for it. */
  display: 'swap' | 'block';
}

const text = (weight: string, file: number): Face => ({ family: TEXT_FONT, weight, file, display: 'swap' });
const icons = (family: string, file: number): Face => ({ family, weight: 'normal', file, display: 'block' });

const faces = [
  text(FontWeights.LIGHT, require('../../assets/fonts/Orkney-Light.ttf')),
  text(FontWeights.REGULAR, require('../../assets/fonts/Orkney-Regular.ttf')),
  text(FontWeights.MEDIUM, require('../../assets/fonts/Orkney-Medium.ttf')),
  text(FontWeights.BOLD, require('../../assets/fonts/Orkney-Bold.ttf')),
  icons('icomoon', require('../../assets/fonts/icomoon.ttf')),
  icons('Ionicons', require('../../assets/fonts/ionicons-subset.ttf')),
];

const fontRules = faces.map(
  ({ family, weight, file, display }) =>
    `@font-face{font-family:${family};font-weight:${weight};font-display:${display};src:url("${shippedFile(file).uri}")}`,
);
const focusRules = [
  `:focus-visible{outline:2px solid ${colors.accent.secondary};outline-offset:2px}`,
  // Rows fill lists that cut off what stands outside of them.
  '[role=radio]:focus-visible,[role=tab]:focus-visible{outline-offset:-2px}',
  // A cursor marks fields already. One that opens a list has none, and needs the mark where there are keys.
  'input:read-write:focus-visible,textarea:focus-visible{outline:none}',
  '@media(hover:none){input:focus-visible{outline:none}}',
];

// Quick presses select no texts on a phone.
const selectionRules = ['#root{user-select:none}', 'input,textarea{user-select:text}'];

const sheet = document.createElement('style');
sheet.textContent = [...fontRules, ...focusRules, ...selectionRules].join('\n');
document.head.append(sheet);
