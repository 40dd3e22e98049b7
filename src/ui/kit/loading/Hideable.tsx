import type { ReactNode } from 'react';

/** Has no box of its own. While hidden its children stay mounted, and their effects run on. */
export function Hideable({ isHidden, children }: { readonly isHidden: boolean; readonly children?: ReactNode }) {
  return <div style={{ display: isHidden ? 'none' : 'contents' }}>{children}</div>;
}
