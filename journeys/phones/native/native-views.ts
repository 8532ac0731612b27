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

/** Milliseconds that an animated modal takes to open or to close. */
const MODAL_ANIMATION_MS = 50;
const isModal = ({ name }: View): boolean => name === 'RCTModalHostView';

/**
 * Returns the size in the props or a default size, as there is no layout engine. By default, a list is taller than a row, because
 * a list only renders the rows that fit into it.
 */
function sizeOf({ name, props }: View): Size {
  const numberOr = (value: unknown, fallback: number) => (typeof value === 'number' ? value : fallback);
  return {
    x: 0,
    y: 0,
    width: numberOr(props.width, WINDOW.width),
    height: numberOr(props.height, /Scroll|^RNS|Provider/.test(name) ? 700 : 60),
  };
}

/** Replaces the native UI manager: keeps the views that React Native renders, and sends them events. */
export class NativeViews {
  /** The text field that has the keyboard focus. */
  focusedField?: View;
  /** Modals that are still opening. */
  private readonly openingModals = new Set<object>();
  private readonly closingModals = new Set<object>();
  private views: View[] = [];
  private readonly nodes = new WeakMap<Node, View>();
  private eventHandler: Handler = () => undefined;
  private priority = PRIORITIES.unstable_DefaultEventPriority;
  private readonly laidOutViews = new WeakSet<object>();
  private readonly renderListeners = new Set<() => void>();

  constructor(private readonly engine: Engine) {
    engine.global.nativeFabricUIManager = this.createUIManager();
  }

  /** Yields all views from back to front, each with its ancestors. */
  *all(views = this.views, ancestors: View[] = []): Generator<[View, View[]]> {
    for (const view of views) {
      yield [view, ancestors];
      yield* this.all(view.children, [...ancestors, view]);
    }
  }

  sendEvent(view: View, event: string, payload: object = {}): void {
    this.eventHandler(view.handle, event, this.engine.copy({ ...payload, target: view.tag }));
  }

  /** Sends a touch event. React renders the result before anything else happens, as on a device. */
  async sendTouch(view: View, event: string, payload?: object): Promise<void> {
    this.priority = PRIORITIES.unstable_DiscreteEventPriority;
    this.sendEvent(view, event, payload);
    this.priority = PRIORITIES.unstable_DefaultEventPriority;
    await new Promise(setImmediate);
  }

  /** Calls `listener` after each render, until the returned function is called. */
  onRender(listener: () => void): () => void {
    this.renderListeners.add(listener);
    return () => void this.renderListeners.delete(listener);
  }

  /** Returns how many modals were closed while they were still opening, since the last call. */
  countModalsRemovedWhileOpening(): number {
    const visibleHandles = new Set([...this.all()].filter(([{ props }]) => props.visible !== false).map(([{ handle }]) => handle));
    return [...this.openingModals].filter((handle) => !visibleHandles.has(handle) && this.openingModals.delete(handle)).length;
  }

  /** Returns whether the view of the node is in the rendered tree. */
  isConnected(node: Node): boolean {
    const { tag } = this.getView(node);
    return [...this.all()].some(([view]) => view.tag === tag);
  }

  getParent(node: Node): object | undefined {
    const { tag } = this.getView(node);
    const [, ancestors = []] = [...this.all()].find(([view]) => view.tag === tag) ?? [];
    return ancestors.at(-1)?.handle;
  }
  getTagName(node: Node): string {
    return `RN:${this.getView(node).name.replace('RCT', '')}`;
  }

  private render(views: View[]): void {
    this.views = views;
    (this.engine.global.setTimeout as typeof setTimeout)(() => {
      this.sendLayoutEvents();
      for (const listener of this.renderListeners) listener();
    }, 0);
  }

  /** Sends layout events to new views, and events to modals that have opened or closed. */
  private sendLayoutEvents(): void {
    for (const [view] of this.all()) {
      if (isModal(view) && view.props.visible === false) this.animateModal(view, this.closingModals, 'topDismiss');
      if (this.laidOutViews.has(view.handle)) continue;
      this.laidOutViews.add(view.handle);
      if (view.props.onLayout) this.sendEvent(view, 'topLayout', { layout: sizeOf(view) });
      if (isModal(view)) this.animateModal(view, this.openingModals, 'topShow');
    }
  }

  private animateModal(view: View, modals: Set<object>, event: string): void {
    if (view.props.animationType === 'none') return this.sendEvent(view, event);
    if (modals.has(view.handle)) return;
    modals.add(view.handle);
    (this.engine.global.setTimeout as typeof setTimeout)(
      () => modals.delete(view.handle) && this.sendEvent(view, event),
      MODAL_ANIMATION_MS,
    );
  }

  /** Returns an opaque node for the app, which can't read the view itself. */
  private createNode(view: View): Node {
    const node = this.engine.copy({});
    this.nodes.set(node, view);
    return node;
  }
  private getView(node: Node): View {
    const view = this.nodes.get(node);
    if (!view) throw new Error('Unknown node');
    return view;
  }

  /** Returns the functions that React Native's renderer calls on the native side. To change a view, the renderer clones it. */
  private createUIManager(): object {
    const noop = () => undefined;
    const measure = (_: Node, callback: (...size: number[]) => void) => callback(0, 0, WINDOW.width, 100, 0, 0);
    const copy = (node: Node, change: (view: View) => Partial<View>) =>
      this.createNode({ ...this.getView(node), ...change(this.getView(node)) });
    return {
      createNode: (tag: number, name: string, _root: number, props: View['props'] | null, handle: object) =>
        this.createNode({ tag, name, props: props ?? {}, handle, children: [] }),
      cloneNode: (node: Node) => copy(node, () => ({})),
      cloneNodeWithNewChildren: (node: Node) => copy(node, () => ({ children: [] })),
      cloneNodeWithNewProps: (node: Node, props: object) => copy(node, (view) => ({ props: { ...view.props, ...props } })),
      cloneNodeWithNewChildrenAndProps: (node: Node, props: object) =>
        copy(node, (view) => ({ props: { ...view.props, ...props }, children: [] })),
      appendChild: (parent: Node, child: Node) => void this.getView(parent).children.push(this.getView(child)),
      createChildSet: () => [],
      appendChildToSet: (views: View[], child: Node) => void views.push(this.getView(child)),
      completeRoot: (_root: number, views: View[]) => this.render(views),
      registerEventHandler: (handler: Handler) => void (this.eventHandler = handler),
      measure,
      measureInWindow: measure,
      measureLayout: (node: Node, _relative: Node, _onFail: unknown, callback: (...size: number[]) => void) => measure(node, callback),
      getBoundingClientRect: () => [0, 0, WINDOW.width, 100],
      getRelativeLayoutMetrics: () => [0, 0, WINDOW.width, 100],
      compareDocumentPosition: () => 0,
      findNodeAtPoint: noop,
      findShadowNodeByTag_DEPRECATED: noop,
      setNativeProps: noop,
      dispatchCommand: (node: Node, command: string) => {
        if (command === 'focus') this.focusedField = this.getView(node);
        if (command === 'blur') this.focusedField = undefined;
      },
      sendAccessibilityEvent: noop,
      setIsJSResponder: noop,
      configureNextLayoutAnimation: noop,
      ...PRIORITIES,
      unstable_getCurrentEventPriority: () => this.priority,
    };
  }
}
