import { useEffect, useState } from 'react';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { tryToUnblockAllItems } from '../../../model/parental/parentalControl';
import { unlockedMedia } from '../../../model/parental/UnlockedMedia';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { requestAdultProfile } from './pinRequest';
import { UnlockModal } from './UnlockModal';

/** Resolves with false unless the media may be watched now, by the viewer for whom it was asked. */
export async function unlockMedia(media: MediaObject): Promise<boolean> {
  if (!unlockedMedia.isBlocked(media)) return true;
  const viewerId = mw.customer.currentProfile?.id;
  const isAllowed = await askInDialog<boolean>((answer) => <AdultQuestion onAnswer={answer} />);
  if (!isAllowed || mw.customer.currentProfile?.id !== viewerId) return false;
  unlockedMedia.unlock(media);
  tryToUnblockAllItems();
  return true;
}

function AdultQuestion({ onAnswer }: { readonly onAnswer: (isAllowed: boolean) => void }) {
  const [request] = useState(requestAdultProfile);
  const answer = useFunction(onAnswer);
  // Another question has taken its place, or another viewer that of this one.
  useEffect(() => () => answer(false), [answer]);
  return <UnlockModal {...request} onClose={() => answer(false)} onSuccess={() => answer(true)} />;
}
