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

type Write<Value, Given> = (given: Given, get: Getter, set: Setter, cell: PrimitiveAtom<Value>) => void;

/**
 * The cells of one piece of state: the private cell, the cell that others read, and the cell that
 * others write. `write` is the one home of what a write does besides replacing the value.
 */
export function cellFamily<Value, Given = Value>(
  initial: Value,
  write: Write<Value, Given> = (given, _get, set, cell) => set(cell, given as unknown as Value),
): [PrimitiveAtom<Value>, Atom<Value>, WritableAtom<null, [Given], void>] {
  const cell = atom(initial) as PrimitiveAtom<Value>;
  return [cell, atom((get) => get(cell)), atom(null, (get, set, given: Given) => write(given, get, set, cell))];
}

/**
 * The value of a cell, for screens. Jotai's own hook draws each reader once more right after its first
 * drawing, and a page has hundreds of them.
 */
export function useCell<Value>(cell: Atom<Value>): Value {
  // The one store but for samples, which have theirs.
  const { get, sub } = useStore();
  const subscribe = useCallback((onChange: () => void) => sub(cell, onChange), [cell, sub]);
  const read = () => get(cell);
  return useSyncExternalStore(subscribe, read, read);
}

/** An accessor for screens: the whole value of a cell. */
export const reading =
  <Value>(cell: Atom<Value>) =>
  (): Value =>
    useCell(cell);

/** An accessor for screens: one derived value; the screen redraws only when that value changes. */
export function selecting<Value, Selected>(cell: Atom<Value>, select: (value: Value) => Selected): () => Selected {
  return reading(atom((get) => select(get(cell))));
}

/** An accessor for screens: the setter of a write cell. */
export function writing<Args extends unknown[], Result>(cell: WritableAtom<unknown, Args, Result>): () => (...args: Args) => Result {
  return function useSetter() {
    return useSetAtom(cell);
  };
}

/** What an answer fills: a cell, or an entry of a cache. */
type Filled = Atom<unknown> | { state: { data?: unknown } };
const valueOf = (cell: Filled): unknown => ('state' in cell ? cell.state.data : store.get(cell));

let questions = 0;

/** What the latest answer has left in each cell, and its question's place in the order of all. */
const filled = new WeakMap<Filled, { value: unknown; question: number }>();

/** Where the shop delivers to: most of what it says holds for there alone. */
function getPlace(): string {
  const { country, city, subcity, locality, pincode, geoLat, geoLng } = getAppInfo() ?? {};
  return JSON.stringify([country, city, subcity, locality, pincode, geoLat, geoLng, getCheckoutAddressIdFromStorage()]);
}

/**
 * Fills a cell with what a server says of it. An answer that was asked for elsewhere, before the cell was changed or
 * before the answer that stands there, would take something back: it is asked for again.
 */
export async function fillCell<Answer>(cell: Filled, ask: () => Promise<Answer>, fill: (answer: Answer) => void): Promise<Answer> {
  const question = (questions += 1);
  const [former, place] = [valueOf(cell), getPlace()];
  const answer = await ask();

  const [present, latest] = [valueOf(cell), filled.get(cell)];
  const isOvertaken = latest !== undefined && latest.question > question;
  const isChanged = present !== former && present !== latest?.value;
  if (isOvertaken || isChanged || getPlace() !== place) return fillCell(cell, ask, fill);

  fill(answer);
  filled.set(cell, { value: valueOf(cell), question });
  return answer;
}
