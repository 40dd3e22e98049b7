import type { ReactNode } from 'react';
import { useRef } from 'react';
import { ZorvanSuspense } from '../../kit/loading/ZorvanSuspense';

interface Props {
  readonly until?: boolean;
  /** The children load code of their own; meanwhile a spinner shows, unless it is `silent`. */
  readonly lazy?: boolean;
  readonly silent?: boolean;
  readonly fullScreen?: boolean;
  readonly children: ReactNode;
}

/** Mounts its children when they are first needed, and keeps them from then on. */
export function DeferMount({ until = true, lazy = false, silent = false, fullScreen = false, children }: Props) {
  const isNeeded = useRef(false);
  isNeeded.current ||= until;
  if (!isNeeded.current) return null;
  if (!lazy) return children;
  return (
    <ZorvanSuspense silent={silent} fullScreen={fullScreen}>
      {children}
    </ZorvanSuspense>
  );
}
