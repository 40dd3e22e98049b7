import type { Component } from '../../../cms/Page';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';
import { AutoRefreshTimer } from './AutoRefreshTimer';
import type { FocusedSwimlaneIndexes } from './SwimlaneIdleTimer';
import { SwimlaneIdleTimer } from './SwimlaneIdleTimer';

interface SwimlaneAutoRefresh {
  setFocusedSwimlane(focus: FocusedSwimlaneIndexes): void;
  setHoveredSwimlaneIndex(hovered: boolean, row: number): void;
}

/**
 * Announces the due rows of a page, except in the background and under a popup. Its functions are stable and render
 * nothing, so each key may call them.
 */
export function useSwimlaneAutoRefresh(tag: string, rows: readonly Component[]): SwimlaneAutoRefresh {
  const appState = useAppState();
  const isModalVisible = useAnyModalVisible();
  const isAppActive = appState === 'active';
  const isActive = isAppActive && !isModalVisible;
  const timer = useLazyValue(() => new AutoRefreshTimer(tag));
  const idle = useLazyValue(() => new SwimlaneIdleTimer(tag, { isAppActive }, (row) => timer.setBusyRow(row)));

  useLazyEffect(() => timer.setRows(rows), [rows]);
  useChangeEffect(() => (isActive ? timer.resume() : timer.pause({ appState, isModalVisible })), [isActive]);
  useChangeEffect(() => (isAppActive ? timer.refreshAll() : undefined), [isAppActive]);
  useChangeEffect(() => idle.update({ isAppActive }), [isAppActive]);
  useChangeEffect(idle.clear, [rows]);
  useEffectOnce(() => () => {
    idle.dispose();
    timer.stop();
  });

  return useLazyValue<SwimlaneAutoRefresh>(() => ({
    setFocusedSwimlane: (focus) => idle.update({ focus }),
    setHoveredSwimlaneIndex: (hovered, row) => idle.setHovered(hovered, row),
  }));
}
