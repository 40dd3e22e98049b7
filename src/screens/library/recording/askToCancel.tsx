import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { RecordingConfirmationPopup } from './RecordingConfirmationPopup';

/** Answers whether the viewer is sure. */
export function askToCancel(what: 'cancelRecording' | 'cancelSeries'): Promise<boolean> {
  return askInDialog((answer) => <RecordingConfirmationPopup what={what} onAnswer={answer} />);
}
