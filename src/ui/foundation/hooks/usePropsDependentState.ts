import { useState } from 'react';

/** Local state that takes the prop's value whenever that changes, without a frame that shows the old one. */
export function usePropsDependentState<Value>(prop: Value) {
  const [state, setState] = useState(() => prop);
  const [followed, setFollowed] = useState(() => prop);
  if (Object.is(followed, prop)) return [state, setState] as const;
  setFollowed(() => prop);
  setState(() => prop);
  return [prop, setState] as const;
}
