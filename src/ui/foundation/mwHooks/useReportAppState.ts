import { useEffect } from 'react';
import { boProxy } from '../../../backoffice/core/boProxy';
import { UIEvent } from '../../../backoffice/core/RootReporter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import { ZorvanAppStateEventType } from '../../../platform/platformEvents';
import { zorvanAppState } from '../../../platform/zorvanAppState';
import { keepSubscribed, useEventListener } from '../hooks/useEventListener';

const TAG = 'useReportAppState';

/** For the root alone: reports how the previous run ended, and each move between foreground and background. */
export function useReportAppState(): void {
  useEffect(() => {
    if (mw.isInitialized) return reportStart();
    const unsubscribe = keepSubscribed(() =>
      mw.on(MWEvent.Initialized, () => {
        unsubscribe();
        reportStart();
      }),
    );
    return unsubscribe;
  }, []);
  useEventListener(ZorvanAppStateEventType.Change, reportForeground, zorvanAppState);
}

function reportStart(): void {
  reportForeground();
  mw.system.getNativeExitInfo().then(
    (info) =>
      info ? boProxy.reporter.notifyUIEvent(UIEvent.AppExit, info) : Log.debug(TAG, 'There is no native exit info'),
    (error) => Log.error(TAG, 'Failed to get native exit info - got error', error),
  );
}

function reportForeground(): void {
  boProxy.reporter.notifyUIEvent(zorvanAppState.currentState === 'active' ? UIEvent.AppActive : UIEvent.AppInactive);
}
