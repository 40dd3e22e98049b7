import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { EventObject } from '../../../model/media/EventObject';
import { ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';
import { getShownName } from '../info/mediaInfo';
import { canRecordAtOnce, findRecordingButtonState, RecordingButtonState, recordingButtonLooks } from './recordButton';

/** What the key on the remote control does: records at once and says so, or leads to what else can be done. */
export async function pressRecord(event: EventObject): Promise<void> {
  if (!findRecordingButtonState(event)) refuse(event);
  else if (!canRecordAtOnce(event)) await ports.record(event);
  else if (await ports.recordAtOnce(event)) {
    const { RecordingSingle, PlannedSingle } = RecordingButtonState;
    const { icon, text } = recordingButtonLooks[event.isNow ? RecordingSingle : PlannedSingle];
    showToast({ icon, message: t(text) });
  }
}

/** By its name, which nobody may learn of what is locked. */
function refuse(event: EventObject): void {
  if (!mw.configuration.isNPVRPossible || event.isBlocked()) return;
  const message = t('recordings.errors.scheduleRecordingNotPossible', { eventName: getShownName(event) });
  showToast({ icon: IconType.WarningCircle, message });
}
