import type { Engine } from './engine';

/** A native view, as React Native's renderer creates it. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  /** Identifies the view to the renderer. */
  handle: object;
  children: View[];
}
type Node = object;
type Size = { x: number; y: number; width: number; height: number };
type Handler = (handle: object, event: string, payload: object) => void;

export const WINDOW = { width: 390, height: 844 };

const PRIORITIES = {
  unstable_DiscreteEventPriority: 1,
  unstable_ContinuousEventPriority: 2,
  unstable_DefaultEventPriority: 3,
  unstable_IdleEventPriority: 4,
};

/** Milliseconds that a modal takes to open or to close. */
const WINDOW_MS = 50;
const isWindow = ({ name }: View): boolean => name === 'RCTModalHostView';

/**
 * Returns the size in the props or a default size, as there is no layout engine. Rows must be lower than their list, which only
 * renders what fits.
 */
function sizeOf({ name, props }: View): Size {
  const take = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);
  return { x: 0, y: 0, width: take(props.width, WINDOW.width), height: take(props.height, /Scroll|^RNS|Provider/.test(name) ? 700 : 60) };
}

/** Replaces the native UI manager: keeps the views that React Native renders, and sends them events. */
export class Screen {
  /** The text field that has the keyboard focus. */
  typedIn?: View;
  /** Modals that are still opening. */
  private readonly coming = new Set<object>();
  private readonly going = new Set<object>();
  private views: View[] = [];
  private readonly nodes = new WeakMap<Node, View>();
  private handler: Handler = () => undefined;
  private priority = PRIORITIES.unstable_DefaultEventPriority;
  private readonly settled = new WeakSet<object>();
  private readonly watchers = new Set<() => void>();

  constructor(private readonly engine: Engine) {
    engine.global.nativeFabricUIManager = this.manager();
  }

  /** Yields all views from back to front, each with its ancestors. */
  *all(views = this.views, around: View[] = []): Generator<[View, View[]]> {
    for (const view of views) {
      yield [view, around];
      yield* this.all(view.children, [...around, view]);
    }
  }

  tell(view: View, event: string, payload: object = {}): void {
    this.handler(view.handle, event, this.engine.copy({ ...payload, target: view.tag }));
  }

  /** Sends a touch event. React renders the result before anything else happens, as on a device. */
  async touch(view: View, event: string, payload?: object): Promise<void> {
    this.priority = PRIORITIES.unstable_DiscreteEventPriority;
    this.tell(view, event, payload);
    this.priority = PRIORITIES.unstable_DefaultEventPriority;
    await new Promise(setImmediate);
  }

  /** Calls `onDraw` after each render, until the returned function is called. */
  watch(onDraw: () => void): () => void {
    this.watchers.add(onDraw);
    return () => void this.watchers.delete(onDraw);
  }

  /** Returns how many modals were removed while they were still opening. */
  countLostWindows(): number {
    const shown = new Set([...this.all()].filter(([{ props }]) => props.visible !== false).map(([{ handle }]) => handle));
    return [...this.coming].filter((handle) => !shown.has(handle) && this.coming.delete(handle)).length;
  }

  /** Returns whether the app would find the node in the rendered tree. */
  isConnected(node: Node): boolean {
    const { tag } = this.read(node);
    return [...this.all()].some(([view]) => view.tag === tag);
  }

  getParent(node: Node): object | undefined {
    const { tag } = this.read(node);
    const [, around = []] = [...this.all()].find(([view]) => view.tag === tag) ?? [];
    return around.at(-1)?.handle;
  }
  getTagName(node: Node): string {
    return `RN:${this.read(node).name.replace('RCT', '')}`;
  }

  private draw(views: View[]): void {
    this.views = views;
    (this.engine.global.setTimeout as typeof setTimeout)(() => {
      this.settle();
      for (const onDraw of this.watchers) onDraw();
    }, 0);
  }

  /** Sends layout events to new views, and tells modals when they have opened or closed. */
  private settle(): void {
    for (const [view] of this.all()) {
      if (isWindow(view) && view.props.visible === false) this.move(view, this.going, 'topDismiss');
      if (this.settled.has(view.handle)) continue;
      this.settled.add(view.handle);
      if (view.props.onLayout) this.tell(view, 'topLayout', { layout: sizeOf(view) });
      if (isWindow(view)) this.move(view, this.coming, 'topShow');
    }
  }

  private move(view: View, windows: Set<object>, event: string): void {
    if (view.props.animationType === 'none') return this.tell(view, event);
    if (windows.has(view.handle)) return;
    windows.add(view.handle);
    (this.engine.global.setTimeout as typeof setTimeout)(() => windows.delete(view.handle) && this.tell(view, event), WINDOW_MS);
  }

  /** Returns an opaque node for the app, which can't read the view itself. */
  private handOut(view: View): Node {
    const node = this.engine.copy({});
    this.nodes.set(node, view);
    return node;
  }
  private read(node: Node): View {
    const view = this.nodes.get(node);
    if (!view) throw new Error('This node was never made');
    return view;
  }

  /**
   * The functions that React Native's renderer calls on the native side. A view
   * never changes: each change creates a new one.
   */
  private manager(): object {
    const nothing = () => undefined;
    const measure = (_: Node, tell: (...size: number[]) => void) => tell(0, 0, WINDOW.width, 100, 0, 0);
    const copy = (node: Node, change: (view: View) => Partial<View>) => this.handOut({ ...this.read(node), ...change(this.read(node)) });
    return {
      createNode: (tag: number, name: string, _root: number, props: View['props'] | null, handle: object) =>
        this.handOut({ tag, name, props: props ?? {}, handle, children: [] }),
      cloneNode: (node: Node) => copy(node, () => ({})),
      cloneNodeWithNewChildren: (node: Node) => copy(node, () => ({ children: [] })),
      cloneNodeWithNewProps: (node: Node, props: object) => copy(node, (view) => ({ props: { ...view.props, ...props } })),
      cloneNodeWithNewChildrenAndProps: (node: Node, props: object) =>
        copy(node, (view) => ({ props: { ...view.props, ...props }, children: [] })),
      appendChild: (parent: Node, child: Node) => void this.read(parent).children.push(this.read(child)),
      createChildSet: () => [],
      appendChildToSet: (views: View[], child: Node) => void views.push(this.read(child)),
      completeRoot: (_root: number, views: View[]) => this.draw(views),
      registerEventHandler: (handler: Handler) => void (this.handler = handler),
      measure,
      measureInWindow: measure,
      measureLayout: (node: Node, _relative: Node, _fail: unknown, tell: (...size: number[]) => void) => measure(node, tell),
      getBoundingClientRect: () => [0, 0, WINDOW.width, 100],
      getRelativeLayoutMetrics: () => [0, 0, WINDOW.width, 100],
      compareDocumentPosition: () => 0,
      findNodeAtPoint: nothing,
      findShadowNodeByTag_DEPRECATED: nothing,
      setNativeProps: nothing,
      dispatchCommand: (node: Node, command: string) => {
        if (command === 'focus') this.typedIn = this.read(node);
        if (command === 'blur') this.typedIn = undefined;
      },
      sendAccessibilityEvent: nothing,
      setIsJSResponder: nothing,
      configureNextLayoutAnimation: nothing,
      ...PRIORITIES,
      unstable_getCurrentEventPriority: () => this.priority,
    };
  }
}
