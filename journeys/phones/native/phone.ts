import type vm from 'node:vm';

import { makeAnimationThreads } from './animations';
import { expoAnswers, reactAnswers } from './answers';
import { Engine } from './engine';
import { NativeModule, makeExpo } from './expo';
import { makeNativeObjects } from './key-value-store';
import { makeExpoModules, makeReactModules } from './modules';
import { Network } from './network';
import type { System } from './package-methods';
import { paymentAnswers, type Choice } from './payments';
import { isStiff, isUnread, losesPresses } from './reach';
import { Screen } from './screen';
import { findBuried } from './shadows';

interface Events {
  emit(event: string, payload: unknown): void;
}

/** Globals that the bundle defines for the native side. */
interface Entrance {
  ErrorUtils: { reportFatalError: (error: unknown) => void };
  RN$AppRegistry: { runApplication: (name: string, parameters: object, mode: number) => void };
}

const ERROR_LEVEL = 3;
const FAILURE = /something went wrong/i;
const CAN_HOLD_TEXT = /Text(Input(View)?)?$/;

/** A device that runs the app. The app, React Native and its renderer are real, only the native side is replaced. */
export class Phone {
  private readonly engine = new Engine((error) => this.complain('Exception', error));
  private readonly callable = new Map<string, () => Events>();
  readonly screen = new Screen(this.engine);
  readonly network: Network;
  /** All errors inside the app so far. Unhandled promise rejections are reported by the test runner itself. */
  readonly problems: string[] = [];
  payment: Choice = 'paid';

  /** `stored` is the key-value storage that an earlier launch has left. */
  constructor(
    private readonly app: vm.Script,
    private readonly system: System,
    { origin, manifest, stored }: { origin: string; manifest: object; stored: Record<string, string> },
  ) {
    const { engine } = this;
    const network = new Network(origin);
    this.network = network;
    const inside = {
      engine,
      system,
      network,
      manifest,
      onException: ({ message }: { message: string }) => this.complain('Exception', message),
    };
    const tree = {
      NativeDOMCxx: {
        isConnected: (node: object) => this.screen.isConnected(node),
        getParentNode: (node: object) => this.screen.getParent(node),
        getTagName: (node: object) => this.screen.getTagName(node),
      },
    };
    const payments = paymentAnswers(
      network,
      () => this.payment,
      (event, payload) => this.emit(event, payload),
    );
    Object.assign(
      engine.global,
      makeReactModules(engine, system, { ...reactAnswers(inside), ...tree, ...payments }, (method) =>
        this.complain('No package has', method),
      ),
      makeAnimationThreads(engine),
      {
        expo: makeExpo(makeExpoModules(engine, system, expoAnswers(inside), NativeModule)),
        NitroModulesProxy: makeNativeObjects(new Map([['kelvaro', new Map(Object.entries(stored))]])),
        RN$Bridgeless: true,
        RN$registerCallableModule: (name: string, find: () => Events) => void this.callable.set(name, find),
        nativeLoggingHook: (text: string, level: number) => void (level >= ERROR_LEVEL && this.complain('Logged', text)),
      },
    );
  }

  start(): void {
    this.screen.watch(() => this.examine());
    this.engine.run(this.app);
    const { ErrorUtils, RN$AppRegistry } = this.engine.global as unknown as Entrance;
    // Crash reporting passes an exception on to the native side only after sending it. Record it at once instead.
    ErrorUtils.reportFatalError = (error) => this.complain('Exception', error);
    RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }, 1);
  }

  /** Runs the given modules of the bundle, unless the app has already done so. */
  load(modules: number[]): void {
    const { global } = this.engine;
    // Some globals load their polyfill when they are first read. Read them first: a polyfill that is loaded directly may read
    // its own global while it is incomplete, which throws.
    for (const name of Object.keys(global)) void global[name];
    for (const id of modules) (global.__r as (module: number) => void)(id);
  }

  stop(): void {
    this.engine.stop();
  }

  private emit(event: string, payload: unknown): void {
    this.callable.get('RCTDeviceEventEmitter')?.().emit(event, this.engine.copy(payload));
  }

  private complain(what: string, reason: unknown): void {
    this.problems.push(`${what}: ${(reason as Error | null)?.stack ?? String(reason)}`);
  }

  /** Reports texts and views that no customer may ever see, and those that a device can't render or use. */
  private examine(): void {
    for (const [view, around] of this.screen.all()) {
      const { name, props } = view;
      if (isUnread(view, around)) this.complain('No screen reader gets to', props.testID ?? props.accessibilityLabel);
      if (isStiff(view)) this.complain('Nobody can scroll', props.testID ?? name);
      if (losesPresses(view, around)) this.complain('Presses are lost beside', props.testID ?? props.accessibilityLabel);
      if (name !== 'RCTRawText') continue;
      const text = String(props.text);
      if (FAILURE.test(text)) this.complain('The page says', text);
      if (!CAN_HOLD_TEXT.test(around.at(-1)?.name ?? '')) this.complain('Text outside <Text>', text);
    }
    if (this.system === 'ios' && this.screen.countLostWindows() > 0)
      this.complain('For good over the app stays', 'a window that was still coming');
    for (const { name, props } of findBuried(this.screen.all())) this.complain('Under a shadow lies', `${name} ${props.testID ?? ''}`);
  }
}
