import type { ReactNode } from 'react';
import { Component, useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { platformServices } from '../../../platform/platformServices';
import { useSafeAwait } from '../../foundation/hooks/useSafeAwait';
import { LazyReloadPopup } from '../modal/lazyPopups';
import { ZorvanLazyError } from '../zorvanLazy';

const TAG = 'ZorvanSuspense';

interface State {
  readonly failure?: { readonly error: unknown };
  readonly isForwarding?: boolean;
}

/** Offers a restart for a chunk that the server doesn't have. Every other error goes on to the enclosing boundary. */
export class SuspenseErrorBoundary extends Component<{ readonly children: ReactNode }, State> {
  override state: State = {};

  static getDerivedStateFromError(error: unknown): State {
    return { failure: { error } };
  }

  override render(): ReactNode {
    const { failure, isForwarding } = this.state;
    if (!failure) return this.props.children;
    if (isForwarding || !(failure.error instanceof ZorvanLazyError)) throw failure.error;
    return <ChunkFailure error={failure.error} onOffline={this.forward} />;
  }

  private readonly forward = () => this.setState({ isForwarding: true });
}

function ChunkFailure({ error, onOffline }: { readonly error: ZorvanLazyError; readonly onOffline: () => void }) {
  const [isConnected, setIsConnected] = useState(false);
  const safeAwait = useSafeAwait();
  useEffect(() => {
    void safeAwait(fetchIsConnected()).then((answer) => {
      if (answer) {
        Log.error(TAG, 'Suspense error: network connected. Recognizing as missing chunk error.', error);
        setIsConnected(true);
      } else {
        Log.error(TAG, 'Suspense error: network not connected. Forwarding error.', error);
        onOffline();
      }
    });
  }, [error, onOffline, safeAwait]);

  return isConnected ? <LazyReloadPopup onClose={onOffline} /> : null;
}

/** A device that can't tell counts as not connected. */
function fetchIsConnected(): Promise<boolean> {
  return platformServices.network.fetch().then(
    (state) => state.isConnected,
    () => false,
  );
}
