import type { DependencyList } from 'react';
import { useSyncExternalStore } from 'react';
import type { EventEmitter, EventMap, Unsubscribe } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { keepSubscribed } from '../hooks/useEventListener';
import { useFunction } from '../hooks/useFunction';
import { useLazyMemo } from '../hooks/useLazyMemo';

/** Calls back whenever something may have changed. */
export type Feed<News = unknown> = (listener: (news?: News) => void) => Unsubscribe;

/**
 * One subscription to the services for any number of components, held only while one of them listens. It moves to
 * the services that replace these, and then calls back without news.
 */
export function createFeed<News>(subscribe: (tell: (news?: News) => void) => Unsubscribe[]): Feed<News> {
  const listeners = new Set<(news?: News) => void>();
  const tell = (news?: News) => {
    for (const listener of listeners) {
      try {
        listener(news);
      } catch (error) {
        // One component's failure must not keep the others from the news, nor from the new services.
        Log.error('useMirror', 'A listener failed', error);
      }
    }
  };
  let disconnect: Unsubscribe | undefined;

  return (listener) => {
    disconnect ??= keepSubscribed(() => {
      const subscriptions = subscribe(tell);
      tell();
      return () => {
        for (const unsubscribe of subscriptions) unsubscribe();
      };
    });
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
      if (listeners.size > 0) return;
      disconnect?.();
      disconnect = undefined;
    };
  };
}

/** The feed of some events of a service, whose payloads are of no interest. */
export function feedOf<Events extends EventMap<Events>>(
  getService: () => EventEmitter<Events>,
  ...names: NoInfer<keyof Events>[]
): Feed {
  return createFeed((tell) => names.map((name) => getService().on(name, () => tell())));
}

interface MirrorOptions<Value> {
  /** An equal value leaves the former in place, and renders nothing. */
  readonly areEqual?: (held: Value, next: Value) => boolean;
  /** When one of these changes, the value is read anew in the same render. */
  readonly inputs?: DependencyList;
}

/** A value that lives outside React. It is read at mount and when the feed calls, not at each render. */
export function useMirror<Value>(
  feed: Feed,
  read: () => Value,
  { areEqual = Object.is, inputs = [] }: MirrorOptions<Value> = {},
): Value {
  const readLatest = useFunction(read);
  const isEqual = useFunction(areEqual);
  const store = useLazyMemo(() => {
    let value = read();
    return {
      getValue: () => value,
      subscribe(onChange: () => void) {
        const refresh = () => {
          const next = readLatest();
          if (isEqual(value, next)) return;
          value = next;
          onChange();
        };
        // It may have changed since the render.
        refresh();
        return feed(refresh);
      },
    };
  }, [feed, ...inputs]);
  return useSyncExternalStore(store.subscribe, store.getValue);
}
