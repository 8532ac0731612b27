import { getBundledFile } from '@/platform/bundled-file';

import { FontWeights, TEXT_FONT, colors } from './tokens';

interface Face {
  family: string;
  weight: string;
  file: number;
  /** Text appears in a fallback font first. Icons wait for their font, because any other font would show a box instead. */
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
    `@font-face{font-family:${family};font-weight:${weight};font-display:${display};src:url("${getBundledFile(file).uri}")}`,
);
const focusRules = [
  `:focus-visible{outline:2px solid ${colors.accent.secondary};outline-offset:2px}`,
  // Some lists around radio buttons and tabs clip everything outside of them, so the outline has to be inside.
  '[role=radio]:focus-visible,[role=tab]:focus-visible{outline-offset:-2px}',
  // Editable fields show a cursor instead of an outline. Read-only fields, which may open a list, have an outline, except on
  // touch screens.
  'input:read-write:focus-visible,textarea:focus-visible{outline:none}',
  '@media(hover:none){input:focus-visible{outline:none}}',
];

// Prevents quick taps from selecting text, as in a native app.
const selectionRules = ['#root{user-select:none}', 'input,textarea{user-select:text}'];

const sheet = document.createElement('style');
sheet.textContent = [...fontRules, ...focusRules, ...selectionRules].join('\n');
document.head.append(sheet);
