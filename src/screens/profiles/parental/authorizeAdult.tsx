import { useEffect, useState } from 'react';
import { mw } from '../../../core/mw';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { requestAdultProfile } from './pinRequest';
import { UnlockModal } from './UnlockModal';

/** Asks for an adult's PIN. An answer holds only for the viewer for whom it was asked. */
export async function authorizeAdult(): Promise<boolean> {
  const viewerId = mw.customer.currentProfile?.id;
  const isAllowed = await askInDialog<boolean>((answer) => <AdultQuestion onAnswer={answer} />);
  return isAllowed && mw.customer.currentProfile?.id === viewerId;
}

function AdultQuestion({ onAnswer }: { readonly onAnswer: (isAllowed: boolean) => void }) {
  const [request] = useState(requestAdultProfile);
  const answer = useFunction(onAnswer);
  // Another question has taken its place, or another viewer that of this one.
  useEffect(() => () => answer(false), [answer]);
  return <UnlockModal {...request} onClose={() => answer(false)} onSuccess={() => answer(true)} />;
}
