import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { StackRow } from '../stack/componentPredicates';
import type { FocusedSwimlaneIndexes } from './SwimlaneIdleTimer';
import { SwimlaneIdleTimer } from './SwimlaneIdleTimer';
import { usePageTimer } from './usePageTimer';

export interface SwimlaneAutoRefresh {
  setFocusedSwimlane(focus: FocusedSwimlaneIndexes): void;
  setHoveredSwimlaneIndex(hovered: boolean, row: number): void;
}

/** Announces the due rows of a stack. Its functions are stable and render nothing, so each key may call them. */
export function useSwimlaneAutoRefresh(tag: string, rows: readonly StackRow[] | undefined): SwimlaneAutoRefresh {
  const timer = usePageTimer(tag, rows);
  const isAppActive = useAppState() === 'active';
  const idle = useLazyValue(() => new SwimlaneIdleTimer(tag, { isAppActive }, (row) => timer.setBusyRow(row)));

  useChangeEffect(() => idle.update({ isAppActive }), [isAppActive]);
  useChangeEffect(idle.clear, [rows]);
  useEffectOnce(() => idle.dispose);

  return useLazyValue<SwimlaneAutoRefresh>(() => ({
    setFocusedSwimlane: (focus) => idle.update({ focus }),
    setHoveredSwimlaneIndex: (hovered, row) => idle.setHovered(hovered, row),
  }));
}
