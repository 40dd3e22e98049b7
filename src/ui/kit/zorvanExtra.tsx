import type { ComponentType } from 'react';
import { ErrorBoundary } from './ErrorBoundary';
import type { LazyComponent } from './zorvanLazy';
import { zorvanLazy } from './zorvanLazy';

/**
 * Like `zorvanLazy`, for what a screen can do without: it is left out if it can't be loaded or drawn. A `fallback` stands
 * there until it has come, and stays if it doesn't.
 */
export function zorvanExtra<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ComponentType<Props> | null = null,
): LazyComponent<Props> {
  const Lazy = zorvanLazy<Props>(load, fallback);
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each chunk, while its module loads
  function Extra(props: Props) {
    return (
      <ErrorBoundary>
        <Lazy {...props} />
      </ErrorBoundary>
    );
  }
  return Object.assign(Extra, { preload: Lazy.preload });
}
