import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { RecordingQuestion } from './RecordingConfirmationPopup';
import { RecordingConfirmationPopup } from './RecordingConfirmationPopup';

/** Answers whether the viewer is sure. */
export function askToCancel(what: RecordingQuestion): Promise<boolean> {
  return askInDialog((answer) => <RecordingConfirmationPopup what={what} onAnswer={answer} />);
}
