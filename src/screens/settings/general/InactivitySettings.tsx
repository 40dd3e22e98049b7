import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { DurationTranslationType } from '../../../i18n/wording/DurationTranslationType';
import { formatDuration } from '../../../i18n/wording/durations';
import { useAsyncUpdater } from '../../../ui/foundation/hooks/useAsyncUpdater';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';
import { WaitingSpinner } from '../../../ui/frame/settings/WaitingSpinner';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { IconType } from '../../../ui/kit/icon/IconType';
import { listTimeouts, NEVER } from './listTimeouts';

/** How long television goes on while nobody touches the remote control. It holds for the device, whoever watches. */
export function InactivitySettings() {
  const { t } = useTranslation();
  const { work } = mw.inactivityMonitor;
  const { state: minutes, update } = useAsyncUpdater(
    () => work.run((monitor) => monitor.getStreamingTimeoutInMinutes()),
    (error) => Log.error('InactivitySettings', 'The present timeout is not known', error),
  );
  const nameTimeout = (value: string) =>
    Number(value) === NEVER
      ? t('common.never')
      : formatDuration((Number(value) * MINUTE_MS) / SECOND_MS, {
          durationTranslationType: DurationTranslationType.Long,
        });
  const choose = async (value: string) => {
    try {
      await work.run((monitor) => monitor.setStreamingTimeoutInMinutes(Number(value)));
      await update();
    } catch (error) {
      await tellSettingsError(error);
    }
  };
  return (
    <SettingsDetails
      title={t('settings.inactivityTimeout.title')}
      testID="screen_settings_inactivity_timeout"
      icon={IconType.TimeSettings}
    >
      {minutes === undefined ? (
        <WaitingSpinner />
      ) : (
        <ChoiceRow
          title={t('settings.inactivityTimeout.streamingInactivityTimeout.title')}
          message={t('settings.inactivityTimeout.streamingInactivityTimeout.description')}
          testID="button_streaming_inactivity_timeout"
          value={String(minutes)}
          options={listTimeouts(mw.configuration.uiStreamingInactivityTimeout).map(String)}
          nameOption={nameTimeout}
          onChange={(value) => void choose(value)}
        />
      )}
    </SettingsDetails>
  );
}
