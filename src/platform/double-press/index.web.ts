/**
 * Whoever presses twice means one control. Where the first press has put another one in its place, such as a minus for
 * "Add" or the page behind a question, the second press would do what nobody asked for.
 */
const CONTROLS = 'a, button, input, textarea, [role], [tabindex]';
/** Two presses further apart than half a finger are meant for two controls. */
const SAME_PLACE_PX = 24;

let last: { control: Element | null; x: number; y: number } | undefined;

window.addEventListener(
  'click',
  (event) => {
    const { target, clientX: x, clientY: y, detail: pressesInARow } = event;
    const control = target instanceof Element ? target.closest(CONTROLS) : null;
    const isStray =
      pressesInARow > 1 && last && control !== last.control && Math.hypot(x - last.x, y - last.y) < SAME_PLACE_PX;
    last = { control, x, y };
    if (!isStray) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);

export {};
