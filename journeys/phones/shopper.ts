import type { Phone } from './native/phone';
import type { View } from './native/screen';

const PATIENCE_MS = 20_000;
/** Time between the taps of a double tap. */
const TAP_MS = 150;

interface Navigation {
  navigate(name: string, params?: object): void;
  popToTop(): void;
}
/** React's internal node of a component. Each screen gets `navigation` and `route` as props. */
interface Fiber {
  return: Fiber | null;
  memoizedProps: { navigation?: Navigation; route?: { name: string } } | null;
}

/** A view after all its ancestors, from the outermost. */
type Line = View[];

const isText = ({ name }: View) => name === 'RCTRawText';
const isDisabled = ({ props }: View) => (props.accessibilityState as { disabled?: boolean } | undefined)?.disabled === true;

const isWindow = ({ name }: View) => name === 'RCTModalHostView';

/** Whether the view is hidden. Screens below the top one stay mounted. */
function isCovered(view: View, at: number, line: Line): boolean {
  const parent = line[at - 1];
  if (view.props.display === 'none' || (isWindow(view) && view.props.visible === false)) return true;
  return (
    view.name === 'RNSScreen' && (view.props.activityState === 0 || (parent?.name === 'RNSScreenStack' && parent.children.at(-1) !== view))
  );
}

/** Finds and taps what a device shows. Checks after each render, so that nothing waits longer than necessary. */
export class Shopper {
  constructor(readonly phone: Phone) {}

  /** Waits for a text, a test ID, an accessibility label or the name of a native view. */
  see(what: string | RegExp): Promise<View> {
    return this.until(String(what), () => this.find(what));
  }

  /** Waits until the text or view is no longer visible. */
  async miss(what: string): Promise<void> {
    await this.until(`The end of ${what}`, () => this.find(what) === undefined || undefined);
  }

  async press(what: string | RegExp): Promise<void> {
    const view = await this.until(`A press on ${what}`, () => this.find(what, (line) => !line.some(isDisabled)));
    await this.phone.screen.touch(view, 'topClick');
  }

  /** Touches a view as if to scroll: the touch is cancelled, not released. */
  scrollFrom(what: string): Promise<void> {
    return this.touch(what, 'topTouchCancel');
  }

  /** Taps quickly at one position, where each of these elements appears in turn. */
  async tapInARow(...whats: string[]): Promise<void> {
    const start = performance.now();
    for (const [count, what] of whats.entries()) await this.touch(what, 'topTouchEnd', start + count * TAP_MS);
  }

  private async touch(what: string, end: 'topTouchEnd' | 'topTouchCancel', timestamp = performance.now()): Promise<void> {
    const view = await this.see(what);
    const touch = { identifier: 0, target: view.tag, pageX: 1, pageY: 1, timestamp };
    await this.phone.screen.touch(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    await this.phone.screen.touch(view, end, { ...touch, touches: [], changedTouches: [touch] });
  }

  async type(field: string, text: string): Promise<void> {
    await this.phone.screen.touch(await this.see(field), 'topChange', { text, eventCount: 1 });
  }

  /** Navigates to a screen as the app's own code does. */
  async open(name: string, params?: object): Promise<void> {
    const [current] = await this.until('The first page', () => (this.pages().length > 0 ? this.pages() : undefined));
    current?.navigation?.navigate(name, params);
    await this.until(`The page ${name}`, () => this.pages().find(({ route }) => route?.name === name));
  }

  /** Closes all screens above the first one. */
  goHome(): void {
    this.pages().at(-1)?.navigation?.popToTop();
  }

  /** Returns all visible texts, from back to front. */
  texts(): string[] {
    return this.visible()
      .flatMap((line) => line.slice(-1))
      .filter(isText)
      .map(({ props }) => String(props.text));
  }

  private visible(): Line[] {
    const lines = [...this.phone.screen.all()].map(([view, around]) => [...around, view]);
    // A modal stays visible, whatever happens to the screen that opened it.
    return lines.filter((line) => !line.slice(Math.max(0, line.findLastIndex(isWindow))).some(isCovered));
  }

  private find(what: string | RegExp, suits: (line: Line) => boolean = () => true): View | undefined {
    const line = this.visible().findLast((each) => {
      const { name, props } = each.at(-1) as View;
      const text = name === 'RCTRawText' ? String(props.text) : undefined;
      return (
        (typeof what === 'string' ? [props.testID, props.accessibilityLabel, text, name].includes(what) : text && what.test(text)) &&
        suits(each)
      );
    });
    return line?.at(-1);
  }

  /** Returns the props of the screens on top, from the innermost. */
  private pages(): NonNullable<Fiber['memoizedProps']>[] {
    const [page] =
      this.visible()
        .findLast((line) => line.at(-1)?.name === 'RNSScreen')
        ?.slice(-1) ?? [];
    const pages = [];
    for (let fiber = (page?.handle ?? null) as Fiber | null; fiber; fiber = fiber.return)
      if (fiber.memoizedProps?.navigation && fiber.memoizedProps.route) pages.push(fiber.memoizedProps);
    return pages;
  }

  private until<Result>(what: string, find: () => Result | undefined): Promise<Result> {
    const { screen, problems } = this.phone;
    return new Promise((resolve, reject) => {
      const end = () => {
        clearTimeout(timer);
        stopWatching();
      };
      const fail = (reason: string) => {
        end();
        reject(new Error(`${reason}\nThe phone shows: ${this.texts().join(' | ')}`));
      };
      const look = () => {
        if (problems.length > 0) return fail(problems.join('\n'));
        const found = find();
        if (found === undefined) return;
        end();
        resolve(found);
      };
      const timer = setTimeout(() => fail([`${what} never came`, ...problems].join('\n')), PATIENCE_MS);
      const stopWatching = screen.watch(look);
      look();
    });
  }
}
