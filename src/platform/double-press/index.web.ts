import { isSamePlace } from './same-place';
import type { DoublePressGuard } from './types';

const CONTROLS = 'a, button, input, textarea, [role], [tabindex]';

let last: { control: Element | null; x: number; y: number } | undefined;

window.addEventListener(
  'click',
  (event) => {
    const { target, clientX: x, clientY: y, detail: pressesInARow } = event;
    const control = target instanceof Element ? target.closest(CONTROLS) : null;
    const isStray = pressesInARow > 1 && last && control !== last.control && isSamePlace({ x, y }, last);
    if (!isStray) {
      last = { control, x, y };
      return;
    }
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);

/** The window hears of a press before any view does. */
export const doublePressGuard: DoublePressGuard = {};
