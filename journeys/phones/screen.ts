import type { Engine } from './engine';

/** A native view, as React Native's renderer makes it. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  /** What the renderer knows the view by. */
  handle: object;
  children: View[];
}
type Size = { x: number; y: number; width: number; height: number };
type Handler = (handle: object, event: string, payload: object) => void;

export const WINDOW = { width: 390, height: 844 };

/** Nothing measures here. A list draws what fits, so rows must be lower than what scrolls them. */
function sizeOf({ name, props }: View): Size {
  const take = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);
  return { x: 0, y: 0, width: take(props.width, WINDOW.width), height: take(props.height, /Scroll|^RNS|Provider/.test(name) ? 700 : 60) };
}

/** Takes the place of the native views: keeps what the renderer draws, and tells it of events. */
export class Screen {
  private views: View[] = [];
  private handler: Handler = () => undefined;
  private readonly laidOut = new WeakSet<object>();
  private readonly watchers = new Set<() => void>();

  constructor(private readonly engine: Engine) {
    engine.global.nativeFabricUIManager = this.manager();
  }

  /** All views from the back to the front, each with those around it. */
  *all(views = this.views, around: View[] = []): Generator<[View, View[]]> {
    for (const view of views) {
      yield [view, around];
      yield* this.all(view.children, [...around, view]);
    }
  }

  tell(view: View, event: string, payload: object = {}): void {
    this.handler(view.handle, event, this.engine.copy({ ...payload, target: view.tag }));
  }

  /** Calls back after each drawing, until it is told to stop. */
  watch(onDraw: () => void): () => void {
    this.watchers.add(onDraw);
    return () => void this.watchers.delete(onDraw);
  }

  private draw(views: View[]): void {
    this.views = views;
    (this.engine.global.setTimeout as typeof setTimeout)(() => {
      this.layOut();
      for (const onDraw of this.watchers) onDraw();
    }, 0);
  }

  private layOut(): void {
    for (const [view] of this.all()) {
      if (!view.props.onLayout || this.laidOut.has(view.handle)) continue;
      this.laidOut.add(view.handle);
      this.tell(view, 'topLayout', { layout: sizeOf(view) });
    }
  }

  /** What the renderer asks of the native side. It never changes a view: it makes a new one. */
  private manager(): object {
    const nothing = () => undefined;
    const measure = (_: View, tell: (...size: number[]) => void) => tell(0, 0, WINDOW.width, 100, 0, 0);
    return {
      createNode: (tag: number, name: string, _root: number, props: View['props'] | null, handle: object): View => ({ tag, name, props: props ?? {}, handle, children: [] }),
      cloneNode: (view: View) => ({ ...view }),
      cloneNodeWithNewChildren: (view: View) => ({ ...view, children: [] }),
      cloneNodeWithNewProps: (view: View, props: object) => ({ ...view, props: { ...view.props, ...props } }),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => ({ ...view, props: { ...view.props, ...props }, children: [] }),
      createChildSet: () => [],
      appendChild: (parent: View, child: View) => (parent.children.push(child), parent),
      appendChildToSet: (views: View[], view: View) => void views.push(view),
      completeRoot: (_root: number, views: View[]) => this.draw(views),
      registerEventHandler: (handler: Handler) => (this.handler = handler),
      measure,
      measureInWindow: measure,
      measureLayout: (view: View, _relative: View, _fail: unknown, tell: (...size: number[]) => void) => measure(view, tell),
      getBoundingClientRect: () => [0, 0, WINDOW.width, 100],
      getRelativeLayoutMetrics: () => [0, 0, WINDOW.width, 100],
      compareDocumentPosition: () => 0,
      findNodeAtPoint: nothing,
      findShadowNodeByTag_DEPRECATED: nothing,
      setNativeProps: nothing,
      dispatchCommand: nothing,
      sendAccessibilityEvent: nothing,
      setIsJSResponder: nothing,
      configureNextLayoutAnimation: nothing,
      unstable_DefaultEventPriority: 3,
      unstable_DiscreteEventPriority: 1,
      unstable_ContinuousEventPriority: 2,
      unstable_IdleEventPriority: 4,
      unstable_getCurrentEventPriority: () => 3,
    };
  }
}
