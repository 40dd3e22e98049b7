import { useEffect } from 'react';
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import type { MWError } from '../../core/errors';
import { useTranslation } from '../../i18n/useTranslation';
import { useOfflinePanel } from '../../ui/frame/offlinePanels';
import type { PlaybackErrorMessage } from './playbackErrorMessages';
import { getPlaybackErrorCode, getPlaybackErrorMessage, isToldAsOffline } from './playbackErrorMessages';

/** What a screen says about the failure of its playback. Each failure is reported once. */
export function usePlayerErrorHandling(error: MWError | undefined): PlaybackErrorMessage | undefined {
  const { t } = useTranslation();
  useEffect(() => {
    if (!error) return;
    const report = { errorType: error.type, errorCode: getPlaybackErrorCode(error) };
    boProxy.reporter.notifyUIEvent(UIEvent.PlayerError, report);
  }, [error]);
  useOfflinePanel(error !== undefined && isToldAsOffline(error));
  return error && getPlaybackErrorMessage(error, t);
}
