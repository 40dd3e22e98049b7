import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';
import { AutoRefreshEvent, autoRefreshEventEmitter } from '../../browse/data/autoRefreshEvents';
import type { StackRow } from '../stack/componentPredicates';
import type { DueListener } from './AutoRefreshTimer';
import { AutoRefreshTimer } from './AutoRefreshTimer';

const announce: DueListener = (due) => {
  if (due.length > 0) autoRefreshEventEmitter.notify(AutoRefreshEvent.Refresh, due);
};

/** A refresh timer that follows the rows, rests in the background and under a popup, and ends with the component. */
export function usePageTimer(
  tag: string,
  rows: readonly StackRow[] | undefined,
  onChecked = announce,
): AutoRefreshTimer {
  const timer = useLazyValue(() => new AutoRefreshTimer(tag, onChecked));
  const appState = useAppState();
  const isModalVisible = useAnyModalVisible();
  const isAppActive = appState === 'active';
  const isActive = isAppActive && !isModalVisible;

  useLazyEffect(() => {
    if (rows?.length) timer.setRows(rows);
  }, [rows]);
  useChangeEffect(() => (isActive ? timer.resume() : timer.pause({ appState, isModalVisible })), [isActive]);
  useChangeEffect(() => (isAppActive ? timer.refreshAll() : undefined), [isAppActive]);
  useEffectOnce(() => timer.stop);
  return timer;
}
