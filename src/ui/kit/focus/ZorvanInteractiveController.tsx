import type { ReactNode } from 'react';
import { useMemo } from 'react';
import { ZorvanInteractiveControllerContext } from './focusContexts';

interface Props {
  readonly omitGeometryCaching?: boolean;
  readonly children?: ReactNode;
}

/** Around content that moves while it has the focus: its elements are measured for each arrow. The nearest one wins. */
export function ZorvanInteractiveController({ omitGeometryCaching = false, children }: Props) {
  const value = useMemo(() => ({ omitGeometryCaching }), [omitGeometryCaching]);
  return <ZorvanInteractiveControllerContext value={value}>{children}</ZorvanInteractiveControllerContext>;
}
