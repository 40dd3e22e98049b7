import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { RecordingQuestion } from './RecordingConfirmationPopup';
import { RecordingConfirmationPopup } from './RecordingConfirmationPopup';

/** Answers whether the viewer is sure. */
export function askToCancel(what: RecordingQuestion): Promise<boolean> {
  // The button of a page asks at once, so the second press of a hasty viewer would say yes.
  return askInDialog((answer) => <RecordingConfirmationPopup what={what} startsAtCancel onAnswer={answer} />);
}
