import { useEffect } from 'react';
import type { EventEmitter, EventMap, Listener } from '../../../core/EventEmitter';
import { keepSubscribed } from '../hooks/useEventListener';
import { useFunction } from '../hooks/useFunction';

/** `useEventListener` for a component that outlives a sign-out: it moves to the new service without a render. */
export function useServiceListener<Events extends EventMap<Events>, Name extends keyof Events>(
  name: Name,
  handler: Listener<Events[Name]>,
  getService: () => EventEmitter<Events>,
  active = true,
): void {
  const listener = useFunction(handler);
  const subscribe = useFunction((event: Name) => getService().on(event, listener));
  useEffect(() => (active ? keepSubscribed(() => subscribe(name)) : undefined), [name, subscribe, active]);
}
