import { notSupported } from '../core/errors';
import { useAppContext } from '../ui/foundation/AppContext';
import { STBMenuState } from '../ui/foundation/navigation/STBMenuState';
import { ZorvanScreenContainer } from '../ui/frame/screen/ZorvanScreenContainer';
import { AppErrorHandler } from './errors/AppErrorHandler';

const error = notSupported('Renewing a subscription');

/** Nothing can be bought here yet. Whoever has renewed it elsewhere goes on from here. */
export function CheckSubscriptionScreen() {
  const { reinitialize, logout } = useAppContext();
  return (
    <ZorvanScreenContainer menuState={STBMenuState.Hidden}>
      <AppErrorHandler error={error} isLoggedIn isRetrying={false} onRetry={reinitialize} onLogout={logout} />
    </ZorvanScreenContainer>
  );
}
