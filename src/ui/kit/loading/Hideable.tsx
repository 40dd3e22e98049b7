import type { ReactNode } from 'react';
import { FocusGuard } from '../focus/FocusParent';

/** Has no box of its own. While hidden its children stay mounted, and their effects run on, but get no focus. */
export function Hideable({ isHidden, children }: { readonly isHidden: boolean; readonly children?: ReactNode }) {
  return (
    <div style={{ display: isHidden ? 'none' : 'contents' }}>
      <FocusGuard active={!isHidden}>{children}</FocusGuard>
    </div>
  );
}
