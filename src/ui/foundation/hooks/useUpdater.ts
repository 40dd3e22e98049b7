import { useState } from 'react';
import { useFunction } from './useFunction';

/** State that is read from the getter at first, and again at each `update`. */
export function useUpdater<Value>(read: () => Value) {
  const [state, setState] = useState(read);
  const update = useFunction(() => {
    const value = read();
    setState(() => value);
  });
  return { state, update };
}
