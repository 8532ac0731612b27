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

/** The one store. It needs no provider, so code outside of screens reads and writes it too. */
export const store = getDefaultStore();

type Write<Value, Given> = (given: Given, get: Getter, set: Setter, baseAtom: PrimitiveAtom<Value>) => void;

/**
 * The atoms of one piece of state: the private base atom, the one that others read, and the one that
 * others write. `write` is the one home of what a write does besides replacing the value.
 */
export function readWriteAtoms<Value, Given = Value>(
  initial: Value,
  write: Write<Value, Given> = (given, _get, set, baseAtom) => set(baseAtom, given as unknown as Value),
): [PrimitiveAtom<Value>, Atom<Value>, WritableAtom<null, [Given], void>] {
  const baseAtom = atom(initial) as PrimitiveAtom<Value>;
  return [baseAtom, atom((get) => get(baseAtom)), atom(null, (get, set, given: Given) => write(given, get, set, baseAtom))];
}

/**
 * Stands in for Jotai's own hook, which draws each reader once more right after its first drawing: a page has
 * hundreds of them.
 */
export function useAtomValue<Value>(source: Atom<Value>): Value {
  // The one store but for samples, which have theirs.
  const { get, sub } = useStore();
  const subscribe = useCallback((onChange: () => void) => sub(source, onChange), [source, sub]);
  const read = () => get(source);
  return useSyncExternalStore(subscribe, read, read);
}

/** Makes a hook that gives the whole value of an atom. */
export const createValueHook =
  <Value>(source: Atom<Value>) =>
  (): Value =>
    useAtomValue(source);

/** Makes a hook that gives one derived value; the screen redraws only when that value changes. */
export function createSelectorHook<Value, Selected>(source: Atom<Value>, select: (value: Value) => Selected): () => Selected {
  return createValueHook(atom((get) => select(get(source))));
}

/** Makes a hook that gives the setter of a write atom. */
export function createSetterHook<Args extends unknown[], Result>(
  target: WritableAtom<unknown, Args, Result>,
): () => (...args: Args) => Result {
  return function useSetter() {
    return useSetAtom(target);
  };
}

/** What an answer fills: an atom, or an entry of the query cache. */
type Target = Atom<unknown> | { state: { data?: unknown } };
const valueOf = (target: Target): unknown => ('state' in target ? target.state.data : store.get(target));

let requests = 0;

/** What the latest answer has left in each target, and the place of its request in the order of all. */
const filled = new WeakMap<Target, { value: unknown; request: number }>();

/** Where the shop delivers to: most of what it says holds for there alone. */
function getPlace(): string {
  const { country, city, subcity, locality, pincode, geoLat, geoLng } = getAppInfo() ?? {};
  return JSON.stringify([country, city, subcity, locality, pincode, geoLat, geoLng, getCheckoutAddressIdFromStorage()]);
}

/**
 * Fills an atom with what a server says of it. An answer that was asked for elsewhere, before the atom was changed or
 * before the answer that stands there, would take something back: it is fetched again.
 */
export async function fetchLatestInto<Answer>(
  target: Target,
  fetch: () => Promise<Answer>,
  write: (answer: Answer) => void,
): Promise<Answer> {
  const request = (requests += 1);
  const [former, place] = [valueOf(target), getPlace()];
  const answer = await fetch();

  const [present, latest] = [valueOf(target), filled.get(target)];
  const isOvertaken = latest !== undefined && latest.request > request;
  const isChanged = present !== former && present !== latest?.value;
  if (isOvertaken || isChanged || getPlace() !== place) return fetchLatestInto(target, fetch, write);

  write(answer);
  filled.set(target, { value: valueOf(target), request });
  return answer;
}
