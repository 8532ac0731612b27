import { isNear } from './is-near';
import type { AllowRepeatedPress, DoublePressGuard } from './types';

const CONTROLS = 'a, button, input, textarea, [role], [tabindex]';

export const allowRepeatedPress = { dataSet: { allowRepeatedPress: true } } as AllowRepeatedPress;

let last: { control: Element | null; x: number; y: number; hasBlockedPress?: boolean } | undefined;

window.addEventListener(
  'click',
  (event) => {
    const { target, clientX: x, clientY: y, detail: pressesInARow } = event;
    const control = target instanceof Element ? target.closest(CONTROLS) : null;
    const isUncovered = last && pressesInARow > 1 && control !== last.control && isNear({ x, y }, last);
    if (!last || !isUncovered || (last.hasBlockedPress && control?.matches('[data-allow-repeated-press]'))) {
      last = { control, x, y };
      return;
    }
    last.hasBlockedPress = true;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);

/** Empty on the web, where the click listener above blocks accidental clicks before any view receives them. */
export const doublePressGuard: DoublePressGuard = {};
