import type { ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { startTimer } from '../../../core/timers';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useFunction } from '../../foundation/hooks/useFunction';
import { defaultStyles } from '../../foundation/theme/createStyles';
import { Spinner } from '../Spinner';
import { SuspenseContext } from '../zorvanLazy';
import { Hideable } from './Hideable';
import { SuspenseErrorBoundary } from './SuspenseErrorBoundary';

export interface ZorvanSuspenseProps {
  /** A large spinner over the parent's whole area, rather than a small one in place. */
  readonly fullScreen?: boolean;
  /** No spinner. */
  readonly silent?: boolean;
  /** Logs how long each wait takes. */
  readonly debug?: boolean;
  readonly debugName?: string;
  /** Waits at least this many milliseconds, so that the spinner can be looked at. */
  readonly debugDelay?: number;
  readonly children?: ReactNode;
}

/** Shows a spinner in place of its children while a `zorvanLazy` among them waits, and deals with a chunk that fails. */
export function ZorvanSuspense({ debugDelay, children, ...fallback }: ZorvanSuspenseProps) {
  const [waitCount, setWaitCount] = useState(0);
  const suspend = useFunction(() => {
    setWaitCount((count) => count + 1);
    return () => setWaitCount((count) => count - 1);
  });
  const [isDelayed, setIsDelayed] = useState(Boolean(debugDelay));
  useEffect(
    () => (isDelayed ? startTimer(debugDelay ?? 0, () => setIsDelayed(false)) : undefined),
    [isDelayed, debugDelay],
  );

  const isWaiting = waitCount > 0 || isDelayed;
  return (
    <SuspenseErrorBoundary>
      <SuspenseContext value={suspend}>
        <Hideable isHidden={isWaiting}>{children}</Hideable>
      </SuspenseContext>
      {isWaiting && <Fallback {...fallback} />}
    </SuspenseErrorBoundary>
  );
}

function Fallback({ fullScreen, silent, debug, debugName }: ZorvanSuspenseProps) {
  useEffect(() => {
    if (!debug) return;
    const startMs = Date.now();
    const log = (text: string) => Log.debug('ZorvanSuspense', `[debugName=${debugName}]`, text);
    log('Suspending render started');
    return () => log(`Suspending render ended after ${Date.now() - startMs}ms`);
  }, [debug, debugName]);

  if (silent) return null;
  return (
    <View style={fullScreen ? [defaultStyles.fill, defaultStyles.view] : defaultStyles.popupContent}>
      <Spinner size={dimensions.icon[fullScreen ? 'large' : 'small']} />
    </View>
  );
}
