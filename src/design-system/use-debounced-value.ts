import { useEffect, useState } from 'react';

/**
 * Returns the previous value until the new one hasn't changed for `delayMs` milliseconds, for example to search only when the
 * customer pauses typing.
 */
export function useDebouncedValue<Value>(value: Value, delayMs: number): Value {
  const [debounced, setDebounced] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setDebounced(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return debounced;
}
