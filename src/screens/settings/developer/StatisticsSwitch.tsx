import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAsyncUpdater } from '../../../ui/foundation/hooks/useAsyncUpdater';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';

const TAG = 'PlaybackStatisticsViewSwitch';

/** The player's figures over the picture. */
export function StatisticsSwitch() {
  const { t } = useTranslation();
  const { state: isShown = false, update } = useAsyncUpdater(
    () => mw.players.main.isDebugViewEnabled(),
    (error) => Log.error(TAG, 'get isDebugViewEnabled failed', error),
  );
  const toggle = async () => {
    try {
      await mw.players.main.setDebugViewEnabled(!isShown);
      await update();
    } catch (error) {
      Log.error(TAG, 'setDebugViewEnabled failed', !isShown, error);
    }
  };
  return (
    <WizardToggleSwitch title={t('settings.displayPlaybackStatistics')} value={isShown} onPress={() => void toggle()} />
  );
}
