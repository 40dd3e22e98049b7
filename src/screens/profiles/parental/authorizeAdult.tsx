import { useEffect, useState } from 'react';
import { mw } from '../../../core/mw';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { offerSignIn } from '../../browse/popups/offerSignIn';
import { requestAdultProfile } from './pinRequest';
import { UnlockModal } from './UnlockModal';

interface QuestionOptions {
  readonly signal?: AbortSignal;
  /** What else the PIN does. */
  readonly message?: string;
}

/**
 * Asks for an adult's PIN, until the signal. An answer holds only for the viewer for whom it was asked. A guest, who has
 * no PIN, is offered to sign in.
 */
export async function authorizeAdult(options: QuestionOptions = {}): Promise<boolean> {
  if (mw.customer.isAnonymous) {
    await offerSignIn();
    return false;
  }
  const viewerId = mw.customer.currentProfile?.id;
  const isAllowed = await askInDialog<boolean>((answer) => <AdultQuestion {...options} onAnswer={answer} />);
  return isAllowed && mw.customer.currentProfile?.id === viewerId;
}

interface AdultQuestionProps extends QuestionOptions {
  readonly onAnswer: (isAllowed: boolean) => void;
}

function AdultQuestion({ signal, message, onAnswer }: AdultQuestionProps) {
  const [request] = useState(requestAdultProfile);
  const answer = useFunction(onAnswer);
  useEffect(() => {
    const giveUp = () => answer(false);
    if (signal?.aborted) giveUp();
    signal?.addEventListener('abort', giveUp);
    // Another question has taken its place, or another viewer that of this one.
    return giveUp;
  }, [signal, answer]);
  return <UnlockModal {...request} message={message} onClose={() => answer(false)} onSuccess={() => answer(true)} />;
}
