import type vm from 'node:vm';

import { makeAnimationThreads } from './animations';
import { Engine } from './engine';
import { NativeModule, makeExpo } from './expo';
import { makeNativeObjects } from './key-value-store';
import { expoResults, reactNativeResults } from './method-results';
import { makeExpoModules, makeReactModules } from './modules';
import { NativeViews } from './native-views';
import { Network } from './network';
import type { System } from './package-methods';
import { paymentResults, type PaymentOutcome } from './payments';
import { cannotScroll, ignoresFirstTap, isHiddenFromVoiceOver, letsVoiceOverLeave } from './touch-checks';
import { findViewsBelowShadows } from './views-below-shadows';

interface EventEmitterModule {
  emit(event: string, payload: unknown): void;
}

/** Globals that the bundle defines for the native side. */
interface BundleGlobals {
  ErrorUtils: { reportFatalError: (error: unknown) => void };
  RN$AppRegistry: { runApplication: (name: string, parameters: object, mode: number) => void };
}

const ERROR_LEVEL = 3;
const ERROR_TEXT = /something went wrong/i;
const TEXT_PARENT = /Text(Input(View)?)?$/;

/** A device that runs the app. The app, React Native and its renderer are real, only the native side is replaced. */
export class SimulatedDevice {
  private readonly engine = new Engine((error) => this.addProblem('Exception', error));
  private readonly callableModules = new Map<string, () => EventEmitterModule>();
  readonly views = new NativeViews(this.engine);
  readonly network: Network;
  /** The errors and unusable views that were found so far. The test runner itself reports unhandled promise rejections. */
  readonly problems: string[] = [];
  paymentOutcome: PaymentOutcome = 'paid';

  /** `stored` is the key-value storage that an earlier launch has left. */
  constructor(
    private readonly app: vm.Script,
    private readonly system: System,
    { origin, manifest, stored }: { origin: string; manifest: object; stored: Record<string, string> },
  ) {
    const { engine } = this;
    const network = new Network(origin);
    this.network = network;
    const context = {
      engine,
      system,
      network,
      manifest,
      onException: ({ message }: { message: string }) => this.addProblem('Exception', message),
    };
    const domMethods = {
      NativeDOMCxx: {
        isConnected: (node: object) => this.views.isConnected(node),
        getParentNode: (node: object) => this.views.getParent(node),
        getTagName: (node: object) => this.views.getTagName(node),
      },
    };
    const payments = paymentResults(
      network,
      () => this.paymentOutcome,
      (event, payload) => this.emit(event, payload),
    );
    Object.assign(
      engine.global,
      makeReactModules(engine, system, { ...reactNativeResults(context), ...domMethods, ...payments }, (method) =>
        this.addProblem('Missing native method', method),
      ),
      makeAnimationThreads(engine),
      {
        expo: makeExpo(makeExpoModules(engine, system, expoResults(context), NativeModule)),
        NitroModulesProxy: makeNativeObjects(new Map([['kelvaro', new Map(Object.entries(stored))]])),
        RN$Bridgeless: true,
        RN$registerCallableModule: (name: string, getModule: () => EventEmitterModule) => void this.callableModules.set(name, getModule),
        nativeLoggingHook: (text: string, level: number) => void (level >= ERROR_LEVEL && this.addProblem('Logged', text)),
      },
    );
  }

  start(): void {
    this.views.onRender(() => this.checkViews());
    this.engine.run(this.app);
    const { ErrorUtils, RN$AppRegistry } = this.engine.global as unknown as BundleGlobals;
    // The crash reporter first sends an exception, and only then passes it on to the native side. Record it here without delay.
    ErrorUtils.reportFatalError = (error) => this.addProblem('Exception', error);
    RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }, 1);
  }

  /** Runs the given modules of the bundle, unless the app has already done so. */
  loadModules(modules: number[]): void {
    const { global } = this.engine;
    // Some globals load a polyfill module when they are first read. Such a module may throw if it runs before that, so read all
    // globals first.
    for (const name of Object.keys(global)) void global[name];
    for (const id of modules) (global.__r as (module: number) => void)(id);
  }

  stop(): void {
    this.engine.stop();
  }

  private emit(event: string, payload: unknown): void {
    this.callableModules.get('RCTDeviceEventEmitter')?.().emit(event, this.engine.copy(payload));
  }

  private addProblem(description: string, reason: unknown): void {
    this.problems.push(`${description}: ${(reason as Error | null)?.stack ?? String(reason)}`);
  }

  /** Reports error messages on the screen, and views that don't work on a device. */
  private checkViews(): void {
    for (const [view, ancestors] of this.views.all()) {
      const { name, props } = view;
      if (isHiddenFromVoiceOver(view, ancestors)) this.addProblem("VoiceOver can't reach", props.testID ?? props.accessibilityLabel);
      if (this.system === 'ios' && letsVoiceOverLeave(view)) this.addProblem('VoiceOver can leave the dialog', name);
      if (cannotScroll(view)) this.addProblem("Can't be scrolled", props.testID ?? name);
      if (ignoresFirstTap(view, ancestors))
        this.addProblem('The first tap is lost beside the text field', props.testID ?? props.accessibilityLabel);
      if (name !== 'RCTRawText') continue;
      const text = String(props.text);
      if (ERROR_TEXT.test(text)) this.addProblem('The screen shows', text);
      if (!TEXT_PARENT.test(ancestors.at(-1)?.name ?? '')) this.addProblem('Text outside <Text>', text);
    }
    if (this.system === 'ios' && this.views.countModalsRemovedWhileOpening() > 0)
      this.addProblem('Modal stays open', 'it was removed while it was opening');
    for (const { name, props } of findViewsBelowShadows(this.views.all()))
      this.addProblem('Covered by a view with a shadow', `${name} ${props.testID ?? ''}`);
  }
}
