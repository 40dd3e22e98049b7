import type { ReactNode } from 'react';
import { useMemo } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { FocusSwitchContext, useFocusSwitchInterface } from './focusContexts';

interface Props {
  readonly onFocusEnter?: () => void;
  readonly onFocusEscape?: () => void;
  readonly children?: ReactNode;
}

/** Tells whether any element below has the focus. Unlike a parent it has no view, and no say in where the focus goes. */
export function FocusSwitch({ onFocusEnter, onFocusEscape, children }: Props) {
  const outer = useFocusSwitchInterface();
  const report = useFunction((isInside: boolean) => (isInside ? onFocusEnter : onFocusEscape)?.());
  const focusSwitch = useMemo(() => {
    let focusedCount = 0;
    let isInside = false;
    const update = () => {
      if (isInside === focusedCount > 0) return;
      isInside = !isInside;
      report(isInside);
    };
    return {
      on() {
        focusedCount += 1;
        update();
        outer.on();
      },
      off() {
        focusedCount -= 1;
        // In a move between two elements of the switch, the second one's turn is still to come.
        void Promise.resolve().then(update);
        outer.off();
      },
    };
  }, [outer, report]);
  return <FocusSwitchContext value={focusSwitch}>{children}</FocusSwitchContext>;
}
