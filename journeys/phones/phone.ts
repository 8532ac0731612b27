import type vm from 'node:vm';

import { expoAnswers, reactAnswers, type Inside } from './answers';
import { Engine, type Global } from './engine';
import { NativeModule, makeExpo } from './expo';
import { makeNativeObjects, type Stores } from './key-value-store';
import { NativeModules } from './native-modules';
import { Network } from './network';
import type { System } from './package-methods';
import { Screen } from './screen';

type Emitter = { emit(event: string, ...payload: unknown[]): void };

const ERROR_LEVEL = 3;

/** A phone with the app on it: the app, React Native and its renderer are real, only the native side is not. */
export class Phone {
  private readonly engine = new Engine((error) => this.complain('Exception', error));
  private readonly callable = new Map<string, () => Emitter>();
  readonly screen = new Screen(this.engine);
  readonly network: Network;
  /** Everything that went wrong inside the app so far. */
  readonly problems: string[] = [];
  /** What the shopper chooses on the payment page. */
  payment: 'paid' | 'refused' = 'paid';

  constructor(
    readonly system: System,
    private readonly origin: string,
    manifest: object,
    stores: Stores = new Map(),
  ) {
    this.network = new Network(origin);
    const inside: Inside = {
      system,
      manifest,
      network: this.network,
      secrets: new Map(),
      onException: ({ message }) => this.complain('Exception', message),
      pay: (request) => void this.pay(request),
    };
    const expo = new NativeModules(this.engine, system, expoAnswers(inside));
    new NativeModules(this.engine, system, reactAnswers(inside)).installReact();
    Object.assign(this.engine.global, {
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, find: () => Emitter) => void this.callable.set(name, find),
      nativeLoggingHook: (text: string, level: number) => void (level >= ERROR_LEVEL && this.complain('Logged', text)),
      expo: makeExpo(expo.installExpo(NativeModule as unknown as new () => Global)),
      NitroModulesProxy: makeNativeObjects(stores),
    });
  }

  start(app: vm.Script): void {
    process.on('unhandledRejection', this.onRejection);
    this.engine.run(app);
    const { runApplication } = this.engine.global.RN$AppRegistry as { runApplication(name: string, parameters: object, mode: number): void };
    runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }, 1);
  }

  stop(): void {
    this.engine.stop();
    process.off('unhandledRejection', this.onRejection);
  }

  complain(what: string, reason: unknown): void {
    this.problems.push(`${what}: ${(reason as Error | null)?.stack ?? String(reason)}`);
  }

  private readonly onRejection = (reason: unknown) => this.complain('Unhandled rejection', reason);

  /** The payment kit shows pages of its own, and tells how they ended. */
  private async pay(request: string): Promise<void> {
    const { payload } = JSON.parse(request) as { payload: { reference: string } };
    const answer = await this.network.ask(`${this.origin}/payments/${payload.reference}`, { method: 'POST', body: new URLSearchParams({ outcome: this.payment }) });
    const { report } = (await answer.json()) as { report: object };
    this.callable.get('RCTDeviceEventEmitter')?.().emit('HyperEvent', JSON.stringify(report));
  }
}
