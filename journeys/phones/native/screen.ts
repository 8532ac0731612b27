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

/** How long a window takes to come or to go. */
const WINDOW_MS = 50;
const isWindow = ({ name }: View): boolean => name === 'RCTModalHostView';

/** Nothing measures here. A list draws what fits, so rows must be lower than what scrolls them. */
function sizeOf({ name, props }: View): Size {
  const take = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);
  return { x: 0, y: 0, width: take(props.width, WINDOW.width), height: take(props.height, /Scroll|^RNS|Provider/.test(name) ? 700 : 60) };
}

/** Takes the place of the native views: keeps what the renderer draws, and tells it of events. */
export class Screen {
  /** The text field that the keyboard is open for. */
  typedIn?: View;
  /** Windows that are on their way. */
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

  /** What a finger does is drawn before anything else happens. */
  async touch(view: View, event: string, payload?: object): Promise<void> {
    this.priority = PRIORITIES.unstable_DiscreteEventPriority;
    this.tell(view, event, payload);
    this.priority = PRIORITIES.unstable_DefaultEventPriority;
    await new Promise(setImmediate);
  }

  /** Calls back after each drawing, until it is told to stop. */
  watch(onDraw: () => void): () => void {
    this.watchers.add(onDraw);
    return () => void this.watchers.delete(onDraw);
  }

  /** How many windows were taken back while they still came. */
  countLostWindows(): number {
    const shown = new Set([...this.all()].filter(([{ props }]) => props.visible !== false).map(([{ handle }]) => handle));
    return [...this.coming].filter((handle) => !shown.has(handle) && this.coming.delete(handle)).length;
  }

  /** Whether the app would find it in what it has drawn. */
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

  /** Each new view hears that it is there. */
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

  /** The app holds nodes, and can't look into them. */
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

  /** What the renderer asks of the native side. It never changes a view: it makes a new one. */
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
