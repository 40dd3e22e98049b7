import { useState } from 'react';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { AutoRefreshRecord } from '../../browse/data/autoRefreshEvents';
import type { StackRow } from '../stack/componentPredicates';
import { IdleTimer } from './IdleTimer';
import { MouseWatch } from './MouseWatch';
import type { FocusedSwimlaneIndexes } from './SwimlaneIdleTimer';
import { SwimlaneIdleTimer } from './SwimlaneIdleTimer';
import type { GridFocusState } from './useGridAutoRefresh';
import { isGridInUse } from './useGridAutoRefresh';
import { usePageTimer } from './usePageTimer';

// The timers as a component's state, for a screen that draws by them. Their inputs are rendered, so a stack that only
// wants its rows refreshed takes `useSwimlaneAutoRefresh` or `useGridAutoRefresh`, which keep React off a key's path.

/** `componentsToRefresh` is a new list at every check. Nothing is announced on the emitter. */
export function useAutoRefreshTimer(tag: string, rows: readonly StackRow[] | undefined, busyRow?: number) {
  const [componentsToRefresh, setComponentsToRefresh] = useState<readonly AutoRefreshRecord[]>([]);
  const timer = usePageTimer(tag, rows, setComponentsToRefresh);
  useLazyEffect(() => timer.setBusyRow(busyRow), [busyRow]);
  return { stopTimer: timer.stop, componentsToRefresh };
}

export function usePagoraComponentIdleTimer(_tag: string) {
  const [isReadyForRefresh, setIsReadyForRefresh] = useState(true);
  const { start, clear, dispose } = useLazyValue(() => new IdleTimer(setIsReadyForRefresh));
  useEffectOnce(() => dispose);
  return { start, clear, isReadyForRefresh };
}

export function useSwimlaneIdleTimer(tag: string, focus?: FocusedSwimlaneIndexes, hoveredRow?: number) {
  const [busyIndex, setBusyIndex] = useState<number>();
  const attention = { isAppActive: useAppState() === 'active', focus, hoveredRow };
  const idle = useLazyValue(() => new SwimlaneIdleTimer(tag, attention, setBusyIndex));
  useChangeEffect(() => idle.update(attention), Object.values(attention));
  useEffectOnce(() => idle.dispose);
  return { busyIndex, clear: idle.clear };
}

export function useGridIdleTimer(tag: string, focus?: GridFocusState) {
  const { start, clear, isReadyForRefresh } = usePagoraComponentIdleTimer(tag);
  const isAppActive = useAppState() === 'active';
  useChangeEffect(isGridInUse(isAppActive, focus) ? start : clear, [
    isAppActive,
    focus?.isFocused,
    focus?.focusedRowIndex,
  ]);
  return { isReadyForRefresh, clear };
}

export function useMouseInactivityTimeout(_tag: string, timeoutMs: number, enabled: boolean) {
  const watch = useLazyValue(() => new MouseWatch());
  useLazyEffect(() => {
    if (!enabled) return;
    watch.start();
    return () => watch.stop();
  }, [enabled]);
  return { isInactive: useFunction(() => watch.isInactiveFor(timeoutMs)) };
}
