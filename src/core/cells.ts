import {
  atom,
  getDefaultStore,
  useAtomValue,
  useSetAtom,
  type Atom,
  type Getter,
  type PrimitiveAtom,
  type Setter,
  type WritableAtom,
} from 'jotai';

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

/** An accessor for screens: the whole value of a cell. */
export function reading<Value>(cell: Atom<Value>): () => Value {
  return function useCell() {
    return useAtomValue(cell);
  };
}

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
