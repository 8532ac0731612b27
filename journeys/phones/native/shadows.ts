import type { View } from './screen';

const MAKES_LAYER = ['accessible', 'accessibilityViewIsModal', 'elevation', 'isolation', 'nativeID', 'shadowColor', 'transform'];
const TAKES_TOUCHES = /^on(Click|Pointer|Touch|\w*Responder)/;

/**
 * Whether the view gets a native view of its own. React Native flattens all others:
 * their children move up to the next layer.
 */
function isLayer({ name, props }: View): boolean {
  if (name !== 'RCTView' || MAKES_LAYER.some((each) => props[each]) || Object.keys(props).some((each) => TAKES_TOUCHES.test(each)))
    return true;
  const { collapsable, opacity = 1, overflow = 'visible', pointerEvents, zIndex } = props;
  return (
    collapsable === false ||
    opacity !== 1 ||
    overflow !== 'visible' ||
    pointerEvents === 'none' ||
    pointerEvents === 'box-only' ||
    zIndex !== undefined
  );
}

const coversAll = ({ props }: View) =>
  props.position === 'absolute' && [props.top, props.right, props.bottom, props.left].every((side) => side === 0);

/**
 * Yields views that should cover the whole screen, but lie below a view with a shadow: Android draws such a view above all
 * views that follow in the same layer. Expects all views from back to front, each with its ancestors.
 */
export function* findBuried(views: Iterable<[View, View[]]>): Generator<View> {
  const highest = new Map<View | undefined, number>();
  for (const [view, around] of views) {
    if (!isLayer(view)) continue;
    const at = around.findLastIndex(isLayer);
    const elevation = Number(view.props.elevation ?? 0);
    const below = highest.get(around[at]) ?? 0;
    if (elevation < below && [...around.slice(at + 1), view].some(coversAll)) yield view;
    highest.set(around[at], Math.max(elevation, below));
  }
}
