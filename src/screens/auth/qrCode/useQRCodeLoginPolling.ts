import { useEffect } from 'react';
import { qrCodeCredentials } from '../../../backoffice/core/sso/credentials';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useAppContext } from '../../../ui/foundation/AppContext';
import type { QRCodeTokenStatus } from './QRCodeTokenStatus';
import { isFresh } from './QRCodeTokenStatus';

/**
 * Waits for the viewer's approval exactly while a fresh code is on screen, and answers whether it does. A code serves
 * one attempt: `onSpent` tells that the attempt is over, be it by a failure or because a password was tried meanwhile.
 */
export function useQRCodeLoginPolling(status: QRCodeTokenStatus, onSpent: () => void): boolean {
  const { login } = useAppContext();
  const isPolling = isFresh(status);

  useEffect(() => {
    if (!isPolling) return;
    const { bo } = mw;
    let isShown = true;
    void login(qrCodeCredentials).then((isSignedIn) => isShown && !isSignedIn && onSpent());
    return () => {
      isShown = false;
      bo.stopPendingLoginProcess().catch((error) => Log.warn('useQRCodeLoginPolling', 'Stopping failed', error));
    };
  }, [isPolling, login, onSpent]);

  return isPolling;
}
