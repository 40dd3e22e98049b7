import type { ReactNode } from 'react';
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { Profile } from '../../../services/profile/Profile';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import type { PinRequest } from './pinRequest';
import { requestAdultProfile, requestCurrentProfile, requestOwner } from './pinRequest';
import { UnlockModal } from './UnlockModal';
import { UnlockModalRejectionReason } from './UnlockModalRejection';
import { UnlockRequests } from './UnlockRequests';

/**
 * Each resolves with the PIN that the viewer has entered and the back office has accepted, and rejects with an
 * `UnlockModalRejection`. A newer request cancels the one before.
 */
export interface UnlockModalControl {
  readonly authorizeProfile: (profile: Profile) => Promise<string>;
  readonly authorizeWithCurrentProfile: () => Promise<string>;
  readonly authorizeWithAdultProfile: () => Promise<string>;
  /** For what changes the account. */
  readonly authorizeOwner: () => Promise<string>;
  readonly cancelUnlockModal: () => void;
  readonly unlockModalVisible: boolean;
  /** Its place is anywhere in the tree of whoever asks. */
  readonly renderUnlockModal: () => ReactNode;
}

/** `onClose` is called when the viewer turns back. */
export function useUnlockModal(onClose?: () => void): UnlockModalControl {
  const [requests] = useState(() => new UnlockRequests());
  const open = useSyncExternalStore(requests.subscribe, requests.getOpen);
  useEffect(() => () => requests.reject(UnlockModalRejectionReason.Cancel), [requests]);

  const authorizeProfile = useFunction((profile: Profile) => requests.ask({ type: 'any', profile }));
  const authorizeWithCurrentProfile = useFunction(() => requests.ask(requestCurrentProfile()));
  const authorizeWithAdultProfile = useFunction(() => requests.ask(requestAdultProfile()));
  const authorizeOwner = useFunction(() => requests.ask(requestOwner()));
  const cancelUnlockModal = useFunction(() => requests.reject(UnlockModalRejectionReason.Cancel));
  const close = () => {
    onClose?.();
    requests.reject(UnlockModalRejectionReason.Close);
  };
  const draw = ({ type, profile }: PinRequest, key: number) => (
    <UnlockModal key={key} type={type} profile={profile} onClose={close} onSuccess={requests.resolve} />
  );
  return {
    authorizeProfile,
    authorizeWithCurrentProfile,
    authorizeWithAdultProfile,
    authorizeOwner,
    cancelUnlockModal,
    unlockModalVisible: open !== undefined,
    renderUnlockModal: () => open && draw(open.request, open.id),
  };
}
