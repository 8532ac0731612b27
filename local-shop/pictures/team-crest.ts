/*
 * Builds a 240 by 240 SVG from the two colours of a team, or returns undefined for an unknown
 * name. Later shapes cover earlier ones, so the light gradient comes last and lies over the letter
 * too.
 */
import { teams } from '../data/game';
import { font, svg, text } from './svg';

/** Draws the logo of a team. It fills the whole square, because the app cuts it into a circle. */
export function teamCrest(name: string): string | undefined {
  // Only the stored name is lowercased, so the caller must pass lower case: "Lions" would find
  // nothing.
  const team = teams.find((each) => each.name.toLowerCase() === name);
  if (!team) return undefined;
  const [ground, accent] = team.colors;
  // Serves as clip path of the diagonal band, as fill and as white outline, so that their edges
  // coincide.
  const shield = 'M60 56Q120 74 180 56V130C180 172 150 194 120 206C90 194 60 172 60 130Z';
  return svg(
    240,
    240,
    `${font(700)}<defs><radialGradient id="light" cx=".35" cy=".25" r=".9"><stop offset="0" stop-color="#fff" stop-opacity=".35"/><stop offset=".6" stop-color="#fff" stop-opacity="0"/></radialGradient><clipPath id="shield"><path d="${shield}"/></clipPath></defs>` +
      `<rect width="240" height="240" fill="${ground}"/><circle cx="120" cy="120" r="108" fill="none" stroke="${accent}" stroke-width="4" opacity=".7"/>` +
      `<path d="${shield}" fill="${accent}"/><g clip-path="url(#shield)"><path d="M50 150L190 92V128L50 186Z" fill="${ground}" opacity=".28"/></g>` +
      `<path d="${shield}" fill="none" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>${text(120, 152, team.name.slice(0, 1), { size: 84, fill: ground, anchor: 'middle' })}` +
      '<rect width="240" height="240" fill="url(#light)"/>',
  );
}
