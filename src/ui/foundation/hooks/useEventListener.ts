import { useEffect } from 'react';
import type { EventEmitter, EventMap, Listener } from '../../../core/EventEmitter';
import { useFunction } from './useFunction';

/** Listens while the component is mounted and `active`; the handler may be a new function at each render. */
export function useEventListener<Events extends EventMap<Events>, Name extends keyof Events>(
  name: Name,
  handler: Listener<Events[Name]>,
  emitter: EventEmitter<Events> | undefined,
  active = true,
): void {
  const listener = useFunction(handler);
  useEffect(() => (active ? emitter?.on(name, listener) : undefined), [name, listener, emitter, active]);
}
