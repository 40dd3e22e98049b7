import type { ComponentType, ReactNode } from 'react';
import { createContext, createElement, useContext, useEffect, useLayoutEffect, useState } from 'react';
import { Log } from '../../core/log';
import { loadWithNetwork } from '../../platform/waitForNetwork';

/** A chunk did not arrive. Browsers remember such a failure, so only a restart can fetch it again. */
export class ZorvanLazyError extends Error {
  override readonly name = 'ChunkLoadError';

  constructor(override readonly cause: unknown) {
    super('A part of the application could not be loaded');
  }
}

export type LazyComponent<Props = object> = ComponentType<Props> & {
  /** Fetches the chunk ahead of its use, and answers whether it has come. Never rejects. */
  preload(): Promise<boolean>;
};

/** Makes the nearest `ZorvanSuspense` wait, until the function that it answers is called. */
export const SuspenseContext = createContext<(() => () => void) | undefined>(undefined);

function Suspended() {
  const suspend = useContext(SuspenseContext);
  useLayoutEffect(() => suspend?.(), [suspend]);
  return null;
}

/**
 * A component from a chunk of its own; throws `ZorvanLazyError` while rendering if the server doesn't have it. Until it
 * has come, which takes as long as there is no network, it shows `fallback`, or else the nearest `ZorvanSuspense` shows
 * its spinner. A fallback that is a component itself gets the properties, and stays where the chunk can't be loaded.
 * React's own suspending is not used, because that keeps the fallback for 300 ms even when the chunk is already there.
 */
export function zorvanLazy<Props extends object>(
  load: () => Promise<ComponentType<Props> | { readonly default: ComponentType<Props> }>,
  fallback: ReactNode | ComponentType<Props> = <Suspended />,
): LazyComponent<Props> {
  let Loaded: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;
  const fetchChunk = () => {
    loading ??= loadWithNetwork(load).then(
      (chunk) => {
        Loaded = 'default' in chunk ? chunk.default : chunk;
      },
      (error: unknown) => {
        // Fetching ahead may have failed in a gap of the network, and some browsers do ask again.
        loading = undefined;
        throw error;
      },
    );
    return loading;
  };

  // biome-ignore lint/correctness/noComponentHookFactories: made once for each chunk, while its module loads
  function Lazy(props: Props) {
    const [outcome, setOutcome] = useState<ZorvanLazyError | 'loaded'>();
    const isMissing = !Loaded;
    useEffect(() => {
      if (!isMissing) return;
      fetchChunk().then(
        () => setOutcome('loaded'),
        (error: unknown) => setOutcome(new ZorvanLazyError(error)),
      );
    }, [isMissing]);

    if (Loaded) return <Loaded {...props} />;
    if (typeof fallback === 'function') return createElement(fallback, props);
    if (outcome instanceof ZorvanLazyError) throw outcome;
    return fallback;
  }

  Lazy.preload = () =>
    fetchChunk()
      .catch((error: unknown) => Log.warn('zorvanLazy', 'Prefetching failed', error))
      .then(() => Loaded !== undefined);
  return Lazy;
}
