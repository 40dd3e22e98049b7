import { useNetworkConnected } from '../../ui/foundation/mwHooks/useNetworkConnected';
import { Spinner } from '../../ui/kit/Spinner';
import { useLasting } from './useLasting';

const SPINNER_AFTER_MS = 500;
/** Most pauses in the middle are over by then. */
const STALL_SPINNER_AFTER_MS = 2000;

interface Props {
  /** The picture hasn't come yet, or stands still. */
  readonly isWaiting: boolean;
  readonly hasPicture: boolean;
}

/** Whether to say that there is more to come: at once where the network is away, which is told over every screen. */
export function usePlaybackWait({ isWaiting, hasPicture }: Props): boolean {
  const isOffline = !useNetworkConnected();
  const isLong = useLasting(isWaiting, hasPicture ? STALL_SPINNER_AFTER_MS : SPINNER_AFTER_MS);
  return isWaiting && (isLong || isOffline);
}

export function PlaybackWait(props: Props) {
  return usePlaybackWait(props) && <Spinner color="white" />;
}
