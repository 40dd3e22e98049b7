import type { ComponentType, ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Log } from '../../core/log';

/** A chunk did not arrive. Browsers remember such a failure, so only a restart can fetch it again. */
export class ZorvanLazyError extends Error {
  override readonly name = 'ChunkLoadError';

  constructor(override readonly cause: unknown) {
    super('A part of the application could not be loaded');
  }
}

export type LazyComponent<Props = object> = ComponentType<Props> & {
  /** Fetches the chunk ahead of its use, and never rejects. */
  preload(): Promise<void>;
};

/**
 * A component from a chunk of its own; throws `ZorvanLazyError` while rendering if that can't be loaded. It doesn't
 * suspend, because React then keeps the fallback for 300 ms even when the chunk is already there.
 */
export function zorvanLazy<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ReactNode,
): LazyComponent<Props> {
  let Loaded: ComponentType<Props> | undefined;
  const fetchChunk = async () => {
    Loaded ??= await load();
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

    if (outcome instanceof ZorvanLazyError) throw outcome;
    return Loaded ? <Loaded {...props} /> : fallback;
  }

  Lazy.preload = () => fetchChunk().catch((error: unknown) => Log.warn('zorvanLazy', 'Prefetching failed', error));
  return Lazy;
}
