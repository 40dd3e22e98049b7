import { notSupported } from '../core/errors';
import { useAppContext } from '../ui/foundation/AppContext';
import { AppErrorHandler } from './errors/AppErrorHandler';

const error = notSupported('Renewing a subscription');

/** Nothing can be bought here yet. Whoever has renewed it elsewhere goes on from here. */
export function CheckSubscriptionScreen() {
  const { reinitialize, logout } = useAppContext();
  return <AppErrorHandler error={error} isLoggedIn isRetrying={false} onRetry={reinitialize} onLogout={logout} />;
}
