import type { View } from './screen';

const MAKES_LAYER = ['accessible', 'accessibilityViewIsModal', 'elevation', 'isolation', 'nativeID', 'shadowColor', 'transform'];
const TAKES_TOUCHES = /^on(Click|Pointer|Touch|\w*Responder)/;

/** React Native gives the children of all other views to the layer around them. */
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
 * Android draws what casts a shadow over all that follows it in the same layer. Gives what is to lie over everything, and
 * lies under such a view. Takes all views from the back to the front, each with those around it.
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
