import { useEffect } from 'react';
import type { EventEmitter, EventMap, EventSource, Listener, Unsubscribe } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { useFunction } from './useFunction';

/** The other shape of a source: the window, the application's state, the Back handler. */
export interface ListenerTarget<Name, Handler> {
  addEventListener(name: Name, handler: Handler): unknown;
  removeEventListener(name: Name, handler: Handler): unknown;
}

type AnyHandler = (...values: never) => unknown;
type AnyEmitter = { on(name: unknown, handler: unknown): Unsubscribe };

/** Listens while the component is mounted and `active`; the handler may be a new function at each render. */
export function useEventListener<Events extends EventMap<Events>, Name extends keyof Events>(
  name: Name,
  handler: Listener<Events[Name]>,
  emitter: EventEmitter<Events> | EventSource<Events> | null | undefined,
  active?: boolean,
): void;
export function useEventListener<Name extends keyof WindowEventMap>(
  name: Name,
  handler: (event: WindowEventMap[Name]) => void,
  target: Window | null | undefined,
  active?: boolean,
): void;
export function useEventListener<Name, Handler extends AnyHandler>(
  name: NoInfer<Name>,
  handler: NoInfer<Handler>,
  target: ListenerTarget<Name, Handler> | null | undefined,
  active?: boolean,
): void;
export function useEventListener(
  name: unknown,
  handler: AnyHandler,
  source: AnyEmitter | ListenerTarget<unknown, unknown> | null | undefined,
  active = true,
): void {
  const listener = useFunction(handler);
  useEffect(() => {
    if (!active || !source) return;
    if ('on' in source) {
      const subscribe = () => source.on(name, listener);
      // Renewed in the middle of that emitter's own dispatch, the listener would miss it. Nobody clears that one.
      return source === mw?.modulesEmitter ? subscribe() : keepSubscribed(subscribe);
    }
    source.addEventListener(name, listener);
    return () => void source.removeEventListener(name, listener);
  }, [name, listener, source, active]);
}

const renewals = new Set<() => void>();
const watchedEmitters = new WeakSet<object>();

/** The middleware drops all listeners of its services when it reconnects or starts anew: this subscribes again then. */
export function keepSubscribed(subscribe: () => Unsubscribe): Unsubscribe {
  // One subscription for all: hundreds of tiles would each copy the emitter's list.
  const modulesEmitter = mw?.modulesEmitter;
  if (modulesEmitter && !watchedEmitters.has(modulesEmitter)) {
    watchedEmitters.add(modulesEmitter);
    for (const event of Object.values(MWModulesEmitterEvent)) modulesEmitter.on(event, renewAll);
  }

  let unsubscribe = subscribe();
  const renew = () => {
    unsubscribe();
    unsubscribe = subscribe();
  };
  renewals.add(renew);
  return () => {
    renewals.delete(renew);
    unsubscribe();
  };
}

function renewAll(): void {
  for (const renew of renewals) renew();
}
