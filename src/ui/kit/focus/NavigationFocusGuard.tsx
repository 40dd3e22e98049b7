import type { ReactNode } from 'react';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { FocusGuard } from './FocusParent';

/** Keeps the focus out of its children while their screen is covered, and adds no view. */
export function NavigationFocusGuard({ children }: { readonly children?: ReactNode }) {
  return <FocusGuard active={useIsScreenFocused().isScreenFocused}>{children}</FocusGuard>;
}
