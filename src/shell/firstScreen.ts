import { startTimer } from '../core/timers';
import { isApplicationExitOnBackConfirmationRequired } from '../platform/flags';
import { getPatienceMs } from '../ui/frame/LoadingScreen';
import { ZorvanBackHandler } from '../ui/kit/input/ZorvanBackHandler';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';

/**
 * Calls `mount` once, when there is more to show than the spinner, which index.html shows by itself: a television draws
 * the first screen sooner if React hasn't drawn the spinner before. `isLeaving` tells that the viewer has pressed Back.
 */
export function awaitFirstScreen(
  { onChange, getStatus }: Pick<AppRoot, 'onChange' | 'getStatus'>,
  mount: (isLeaving: boolean) => void,
): void {
  const show = (isLeaving = false) => {
    for (const stop of waits) stop();
    mount(isLeaving);
  };
  const waits = [
    onChange(() => {
      const { appState, isAgreementRequired, profileQuestion } = getStatus();
      if (appState !== AppState.Loading || isAgreementRequired || profileQuestion) show();
    }),
    // Then the loading screen says that it takes long, and offers a way on.
    startTimer(getPatienceMs(), show),
  ];
  if (isApplicationExitOnBackConfirmationRequired) {
    const askWhetherToLeave = () => {
      show(true);
      return true;
    };
    waits.push(ZorvanBackHandler.addEventListener('hardwareBackPress', askWhetherToLeave).remove);
  }
}
