import {
  atom,
  getDefaultStore,
  useSetAtom,
  useStore,
  type Atom,
  type Getter,
  type PrimitiveAtom,
  type Setter,
  type WritableAtom,
} from 'jotai';
import { useCallback, useSyncExternalStore } from 'react';

import { getAppInfo } from './app-info';
import { getCheckoutAddressIdFromStorage } from './storage';

/** The Jotai store of the app. It needs no provider, and code outside of components can use it too. */
export const store = getDefaultStore();

type Write<Value, Input> = (input: Input, get: Getter, set: Setter, baseAtom: PrimitiveAtom<Value>) => void;

/**
 * Creates the atoms for one piece of state: a private base atom, a read-only atom and a write-only atom. All side
 * effects of a write belong in `write`.
 */
export function readWriteAtoms<Value, Input = Value>(
  initial: Value,
  write: Write<Value, Input> = (input, _get, set, baseAtom) => set(baseAtom, input as unknown as Value),
): [PrimitiveAtom<Value>, Atom<Value>, WritableAtom<null, [Input], void>] {
  const baseAtom = atom(initial) as PrimitiveAtom<Value>;
  return [baseAtom, atom((get) => get(baseAtom)), atom(null, (get, set, input: Input) => write(input, get, set, baseAtom))];
}

/** Returns the value of an atom. With Jotai's own hook, each component would render twice when it mounts. */
export function useAtomValue<Value>(source: Atom<Value>): Value {
  // Don't use `store` here: in the component gallery, the sample product cards have a store of their own.
  const { get, sub } = useStore();
  const subscribe = useCallback((onChange: () => void) => sub(source, onChange), [source, sub]);
  const read = () => get(source);
  return useSyncExternalStore(subscribe, read, read);
}

/** Creates a hook that returns the value of an atom. */
export const createValueHook =
  <Value>(source: Atom<Value>) =>
  (): Value =>
    useAtomValue(source);

/** Creates a hook that returns a derived value. Components only re-render when that value changes. */
export function createSelectorHook<Value, Selected>(source: Atom<Value>, select: (value: Value) => Selected): () => Selected {
  return createValueHook(atom((get) => select(get(source))));
}

/** Creates a hook that returns the setter of a write-only atom. */
export function createSetterHook<Args extends unknown[], Result>(
  target: WritableAtom<unknown, Args, Result>,
): () => (...args: Args) => Result {
  return function useSetter() {
    return useSetAtom(target);
  };
}

/** Where a response is stored: an atom, or an entry of the query cache. */
type Target = Atom<unknown> | { state: { data?: unknown } };
const valueOf = (target: Target): unknown => ('state' in target ? target.state.data : store.get(target));

let requests = 0;

/** For each target: the request whose response was stored last, and the value of the target after that. */
const lastStored = new WeakMap<Target, { value: unknown; request: number }>();

/** Returns a text that identifies the delivery location. Many responses are only valid for one location. */
function getLocationKey(): string {
  const { country, city, subcity, locality, pincode, geoLat, geoLng } = getAppInfo() ?? {};
  return JSON.stringify([country, city, subcity, locality, pincode, geoLat, geoLng, getCheckoutAddressIdFromStorage()]);
}

/**
 * Fetches data and stores it in an atom or in the query cache. Fetches again if the response is outdated: because the
 * delivery location has changed since the request, because other code has changed the stored value, or because the response
 * to a later request is already stored.
 */
export async function fetchLatestInto<Data>(target: Target, fetch: () => Promise<Data>, write: (response: Data) => void): Promise<Data> {
  const request = (requests += 1);
  const [previous, locationKey] = [valueOf(target), getLocationKey()];
  const response = await fetch();

  const [current, latest] = [valueOf(target), lastStored.get(target)];
  const isOlder = latest !== undefined && latest.request > request;
  const isChanged = current !== previous && current !== latest?.value;
  if (isOlder || isChanged || getLocationKey() !== locationKey) return fetchLatestInto(target, fetch, write);

  write(response);
  lastStored.set(target, { value: valueOf(target), request });
  return response;
}
