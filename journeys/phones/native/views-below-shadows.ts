import type { View } from './native-views';

const NATIVE_VIEW_PROPS = ['accessible', 'accessibilityViewIsModal', 'elevation', 'isolation', 'nativeID', 'shadowColor', 'transform'];
const TOUCH_HANDLER = /^on(Click|Pointer|Touch|\w*Responder)/;

/**
 * Whether React Native adds the children of this view to its native view. If not, the children move to the next native view
 * above.
 */
function hasNativeView({ name, props }: View): boolean {
  if (name !== 'RCTView' || NATIVE_VIEW_PROPS.some((each) => props[each]) || Object.keys(props).some((each) => TOUCH_HANDLER.test(each)))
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

const fillsParent = ({ props }: View) =>
  props.position === 'absolute' && [props.top, props.right, props.bottom, props.left].every((side) => side === 0);

/**
 * Yields views that should cover their whole parent, but are covered by a view with a shadow: Android draws the view with the
 * highest `elevation` on top, even if other views in the same native parent come later. Expects all views from back to front, each
 * with its ancestors.
 */
export function* findViewsBelowShadows(views: Iterable<[View, View[]]>): Generator<View> {
  const highestElevations = new Map<View | undefined, number>();
  for (const [view, ancestors] of views) {
    if (!hasNativeView(view)) continue;
    const parentIndex = ancestors.findLastIndex(hasNativeView);
    const elevation = Number(view.props.elevation ?? 0);
    const highest = highestElevations.get(ancestors[parentIndex]) ?? 0;
    if (elevation < highest && [...ancestors.slice(parentIndex + 1), view].some(fillsParent)) yield view;
    highestElevations.set(ancestors[parentIndex], Math.max(elevation, highest));
  }
}
