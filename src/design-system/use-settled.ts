import { useEffect, useState } from 'react';

/**
 * Returns the value once it hasn't changed for `restMs` milliseconds, for example to search only when the customer pauses
 * typing.
 */
export function useSettled<Value>(value: Value, restMs: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), restMs);
    return () => clearTimeout(timer);
  }, [value, restMs]);
  return settled;
}
