import type { ReactNode } from 'react';
import { Hideable } from './loading/Hideable';
import type { ZorvanSuspenseProps } from './loading/ZorvanSuspense';
import { ZorvanSuspense } from './loading/ZorvanSuspense';

interface Props extends Pick<ZorvanSuspenseProps, 'silent' | 'fullScreen'> {
  readonly condition: unknown;
  /** The children are lazy components, and get a `ZorvanSuspense`. */
  readonly lazy?: boolean;
  /** While the condition is false the children stay mounted, out of sight. */
  readonly hide?: boolean;
  readonly children?: ReactNode;
}

export function If({ condition, lazy, hide, children, ...fallback }: Props) {
  const content = lazy ? <ZorvanSuspense {...fallback}>{children}</ZorvanSuspense> : children;
  if (hide) return <Hideable isHidden={!condition}>{content}</Hideable>;
  return condition ? content : null;
}
