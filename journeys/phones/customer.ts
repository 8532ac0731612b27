import type { SimulatedDevice } from './native/simulated-device';
import type { View } from './native/native-views';

const TIMEOUT_MS = 20_000;
/** Time between the taps of a double tap. */
const DOUBLE_TAP_MS = 150;

interface Navigation {
  navigate(name: string, params?: object): void;
  popToTop(): void;
}
/** React's internal node of a component. Each screen gets `navigation` and `route` as props. */
interface Fiber {
  return: Fiber | null;
  memoizedProps: { navigation?: Navigation; route?: { name: string } } | null;
}

/** The ancestors of a view, from the outermost, and the view itself. */
type ViewPath = View[];

const isText = ({ name }: View) => name === 'RCTRawText';
const isDisabled = ({ props }: View) => (props.accessibilityState as { disabled?: boolean } | undefined)?.disabled === true;

const isModal = ({ name }: View) => name === 'RCTModalHostView';

/** Whether the view itself is hidden, for example a screen below the visible one. Such screens stay mounted. */
function isHidden(view: View, index: number, path: ViewPath): boolean {
  const parent = path[index - 1];
  if (view.props.display === 'none' || (isModal(view) && view.props.visible === false)) return true;
  return (
    view.name === 'RNSScreen' && (view.props.activityState === 0 || (parent?.name === 'RNSScreenStack' && parent.children.at(-1) !== view))
  );
}

/** A simulated customer, who finds views, taps them and types. Looks for a view after each render instead of after a fixed time. */
export class Customer {
  constructor(readonly device: SimulatedDevice) {}

  /** Waits for a text, a test ID, an accessibility label or the name of a native view. A regular expression only matches texts. */
  waitFor(target: string | RegExp): Promise<View> {
    return this.waitUntil(`"${target}"`, () => this.find(target));
  }

  /** Waits until the text or view is no longer visible. */
  async waitUntilHidden(target: string): Promise<void> {
    await this.waitUntil(`The disappearance of "${target}"`, () => this.find(target) === undefined || undefined);
  }

  async tap(target: string | RegExp): Promise<void> {
    const view = await this.waitUntil(`A tap on "${target}"`, () => this.find(target, (path) => !path.some(isDisabled)));
    await this.device.views.sendTouch(view, 'topClick');
  }

  /** Starts to scroll with a finger on the view. The system then cancels the touch. */
  scrollFrom(target: string): Promise<void> {
    return this.touch(target, 'topTouchCancel');
  }

  /** Taps the same spot several times in quick succession, for example a button and then the button that has replaced it. */
  async tapQuickly(...targets: string[]): Promise<void> {
    const start = performance.now();
    for (const [count, target] of targets.entries()) await this.touch(target, 'topTouchEnd', start + count * DOUBLE_TAP_MS);
  }

  private async touch(target: string, end: 'topTouchEnd' | 'topTouchCancel', timestamp = performance.now()): Promise<void> {
    const view = await this.waitFor(target);
    const touch = { identifier: 0, target: view.tag, pageX: 1, pageY: 1, timestamp };
    await this.device.views.sendTouch(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    await this.device.views.sendTouch(view, end, { ...touch, touches: [], changedTouches: [touch] });
  }

  async type(field: string, text: string): Promise<void> {
    await this.device.views.sendTouch(await this.waitFor(field), 'topChange', { text, eventCount: 1 });
  }

  /** Navigates to a screen as the app's own code does. */
  async open(name: string, params?: object): Promise<void> {
    const [current] = await this.waitUntil('The first screen', () => (this.getScreens().length > 0 ? this.getScreens() : undefined));
    current?.navigation?.navigate(name, params);
    await this.waitUntil(`The screen "${name}"`, () => this.getScreens().find(({ route }) => route?.name === name));
  }

  /** Closes all screens above the first one. */
  goHome(): void {
    this.getScreens().at(-1)?.navigation?.popToTop();
  }

  /** Returns all visible texts, from back to front. */
  getVisibleTexts(): string[] {
    return this.findVisibleViews()
      .flatMap((path) => path.slice(-1))
      .filter(isText)
      .map(({ props }) => String(props.text));
  }

  private findVisibleViews(): ViewPath[] {
    const paths = [...this.device.views.all()].map(([view, ancestors]) => [...ancestors, view]);
    // A modal stays visible even if the screen that opened it is hidden.
    return paths.filter((path) => !path.slice(Math.max(0, path.findLastIndex(isModal))).some(isHidden));
  }

  private find(target: string | RegExp, canUse: (path: ViewPath) => boolean = () => true): View | undefined {
    const match = this.findVisibleViews().findLast((path) => {
      const { name, props } = path.at(-1) as View;
      const text = name === 'RCTRawText' ? String(props.text) : undefined;
      return (
        (typeof target === 'string' ? [props.testID, props.accessibilityLabel, text, name].includes(target) : text && target.test(text)) &&
        canUse(path)
      );
    });
    return match?.at(-1);
  }

  /** Returns the props of the visible screen in the root navigator. If a tab is open, that screen is `HomeTab`. */
  private getScreens(): NonNullable<Fiber['memoizedProps']>[] {
    const topScreen = this.findVisibleViews()
      .findLast((path) => path.at(-1)?.name === 'RNSScreen')
      ?.at(-1);
    const screens = [];
    for (let fiber = (topScreen?.handle ?? null) as Fiber | null; fiber; fiber = fiber.return)
      if (fiber.memoizedProps?.navigation && fiber.memoizedProps.route) screens.push(fiber.memoizedProps);
    return screens;
  }

  private waitUntil<Result>(description: string, find: () => Result | undefined): Promise<Result> {
    const { views, problems } = this.device;
    return new Promise((resolve, reject) => {
      const stop = () => {
        clearTimeout(timer);
        removeListener();
      };
      const fail = (reason: string) => {
        stop();
        reject(new Error(`${reason}\nVisible texts: ${this.getVisibleTexts().join(' | ')}`));
      };
      const check = () => {
        if (problems.length > 0) return fail(problems.join('\n'));
        const result = find();
        if (result === undefined) return;
        stop();
        resolve(result);
      };
      const timer = setTimeout(() => fail([`${description} did not happen in time`, ...problems].join('\n')), TIMEOUT_MS);
      const removeListener = views.onRender(check);
      check();
    });
  }
}
