import type { ReactNode } from 'react';
import { useMemo, useState } from 'react';
import { initialTabBarLayout, TabBarContext } from './TabBarContext';

export function TabBarLayoutProvider({ children }: { readonly children: ReactNode }) {
  const [layout, onChange] = useState(initialTabBarLayout);
  return <TabBarContext value={useMemo(() => ({ layout, onChange }), [layout])}>{children}</TabBarContext>;
}
