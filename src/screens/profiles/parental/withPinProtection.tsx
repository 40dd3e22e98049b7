import type { ComponentType, ReactNode } from 'react';
import { useRef, useState } from 'react';
import { AppRoutes } from '../../../core/AppRoutes';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { steadyNowMs } from '../../../core/steadyClock';
import { MINUTE_MS } from '../../../core/time';
import { isAnyBrowser } from '../../../platform/flags';
import { WakeupDetectorEvent } from '../../../platform/platformEvents';
import { findOwnCheckout, takeOwnCheckout } from '../../../services/payment/checkoutDeviceToken';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useOnAppear } from '../../../ui/foundation/navigation/useOnAppear';
import type { CheckoutReturnParams } from '../../../ui/frame/navigation/AppRouteParams';
import { openSettings } from '../../../ui/frame/navigation/destinations';
import { useNavigation, useRoute } from '../../../ui/frame/navigation/useNavigation';
import {
  getSettingsUnlockedMs,
  isCheckoutReturn,
  isPinProtected,
  isSettingsUnlocked,
  lockSettings,
  unlockSettings,
} from '../../../ui/frame/settings/SettingsPinProtection';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';
import { useFocusParentUtility } from '../../../ui/kit/focus/useFocusParent';
import { Hideable } from '../../../ui/kit/loading/Hideable';
import { wasUnlockModalCanceled } from './UnlockModalRejection';
import { useAdultPin } from './useAdultPin';

/** Whoever looks at another tab of a browser for less has not put the device out of hand. */
const OUT_OF_HAND_MS = 5 * MINUTE_MS;

type Access = 'notYet' | 'open' | 'again';

/** Those to which a payment page returns. */
type ProtectedRoute = AppRoutes.SettingsSubscriptions | AppRoutes.PaymentMethods;

/**
 * Shows a part of the settings only once an adult's PIN has been given, whichever way the viewer has come. Nothing of it
 * is mounted before that. While the PIN is asked again it stays as it is, out of sight.
 */
export function withPinProtection<Props extends object>(Part: ComponentType<Props>): ComponentType<Props> {
  return function ProtectedPart(props: Props) {
    const { access, question } = useAccess();
    return (
      <>
        {access !== 'notYet' && (
          <Hideable isHidden={access === 'again'}>
            <Part {...props} />
          </Hideable>
        )}
        {question}
      </>
    );
  };
}

/** The subscriptions have still to tell the back office what the payment page has said, and take the token afterwards. */
async function isJustBack(route: string, params: CheckoutReturnParams): Promise<boolean> {
  if (route !== AppRoutes.SettingsSubscriptions) return takeOwnCheckout(params);
  return (await findOwnCheckout(params))?.isFirst ?? false;
}

const isLongAgo = (ms: number) => steadyNowMs() - ms >= OUT_OF_HAND_MS;

function useAccess(): { readonly access: Access; readonly question: ReactNode } {
  const { name: route, params } = useRoute<ProtectedRoute | AppRoutes.SettingsPin>();
  const navigation = useNavigation();
  const { askForPin, checkForPin, question } = useAdultPin();
  const [access, setAccess] = useState<Access>('notYet');
  const leftMs = useRef(0);
  const isLocked = () => isPinProtected(route) && !isSettingsUnlocked(route);

  const check = useFunction(async () => {
    if (isLocked()) setAccess((former) => (former === 'notYet' ? former : 'again'));
    try {
      const owner = mw.customer.currentProfile ?? mw.customer.mainProfile;
      // Without a PIN, the part that sets it is open. The others need none, or have it asked for below.
      if (route === AppRoutes.SettingsPin && owner) await checkForPin(owner);
      if (isCheckoutReturn(route) && params && (await isJustBack(route, params))) unlockSettings('checkout');
      if (isLocked()) {
        await askForPin();
        unlockSettings('pin');
      }
      setAccess('open');
    } catch (error) {
      // The part has been closed, or asks once more. Where a link has led away from it, it asks when the viewer is back.
      if (wasUnlockModalCanceled(error) || !isShown.current) return;
      Log.info('withPinProtection', 'The part stays closed', error);
      // Whoever turns back needs no word.
      if (error instanceof MWError) void tellSettingsError(error);
      const below = navigation.getState()?.routes.slice(-2, -1)[0];
      if (below?.name === AppRoutes.SettingsAccount) navigation.goBack();
      // The part below may be a protected one too, and would ask again.
      else openSettings(navigation);
    }
  });

  const isShown = useOnAppear(() => void check());
  const { focus } = useFocusParentUtility();
  useChangeEffect(() => {
    if (access === 'open') focus?.();
  }, [access]);
  const appState = useAppState();
  useChangeEffect(() => {
    if (appState !== 'active') leftMs.current = steadyNowMs();
    else if (isShown.current && (!isAnyBrowser || isLongAgo(leftMs.current))) void check();
  }, [appState]);
  // Some devices sleep with the application in front. That is heard a minute late: the PIN may have been given since.
  const onWakeup = () => {
    if (access !== 'open' || !isLongAgo(getSettingsUnlockedMs())) return;
    lockSettings();
    if (isShown.current) void check();
  };
  useEventListener(WakeupDetectorEvent.Wakeup, onWakeup, mw.wakeupDetector);

  return { access, question };
}
