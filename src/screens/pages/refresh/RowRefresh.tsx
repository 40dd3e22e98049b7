import { useEffect } from 'react';
import type { FilterComponent } from '../../../cms/Page';
import type { SwimlaneAutoRefresh } from './useSwimlaneAutoRefresh';
import { useSwimlaneAutoRefresh } from './useSwimlaneAutoRefresh';

export interface RowRefreshProps {
  /** The page's rows, shown or not. */
  readonly components: readonly FilterComponent[];
  /** Is given the functions that want to hear where the viewer is. */
  readonly onReady: (refresh: SwimlaneAutoRefresh) => void;
}

/** Has the rows loaded anew when their time has come, which is in a minute at the earliest. */
export function RowRefresh({ components, onReady }: RowRefreshProps) {
  const refresh = useSwimlaneAutoRefresh('HomeScreen', components);
  useEffect(() => onReady(refresh), [refresh, onReady]);
  return null;
}
