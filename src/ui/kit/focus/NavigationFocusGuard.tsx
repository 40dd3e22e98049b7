import type { ReactNode } from 'react';
import { useContext } from 'react';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { FocusParentContext, useParentNode } from './FocusParent';

/** Keeps the focus out of its children while their screen is covered, and adds no view. */
export function NavigationFocusGuard({ children }: { readonly children?: ReactNode }) {
  const node = useParentNode(useContext(FocusParentContext), { active: useIsScreenFocused().isScreenFocused });
  return <FocusParentContext value={node}>{children}</FocusParentContext>;
}
