import { useRef } from 'react';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { StackRow } from '../stack/componentPredicates';
import { IdleTimer } from './IdleTimer';
import { usePageTimer } from './usePageTimer';

export interface GridFocusState {
  readonly focusedRowIndex?: number;
  readonly isFocused?: boolean;
}

export function isGridInUse(isAppActive: boolean, focus?: GridFocusState): boolean {
  return isAppActive && focus?.isFocused === true && focus.focusedRowIndex !== undefined;
}

/** Announces a full-screen grid when it is due. `rows` is its component alone; telling the focus renders nothing. */
export function useGridAutoRefresh(tag: string, rows: readonly StackRow[] | undefined) {
  const timer = usePageTimer(tag, rows);
  const isAppActive = useAppState() === 'active';
  const idle = useLazyValue(() => new IdleTimer((isReady) => timer.setBusyRow(isReady ? undefined : 0)));
  const focus = useRef<GridFocusState>({});
  const restart = () => (isGridInUse(isAppActive, focus.current) ? idle.start() : idle.clear());

  useChangeEffect(restart, [isAppActive]);
  useChangeEffect(idle.clear, [rows]);
  useEffectOnce(() => idle.dispose);

  const setGridFocusState = useFunction((next: GridFocusState) => {
    const { isFocused, focusedRowIndex } = focus.current;
    focus.current = next;
    if (next.isFocused !== isFocused || next.focusedRowIndex !== focusedRowIndex) restart();
  });
  return { setGridFocusState };
}
