import type { ReactNode } from 'react';
import { Component, useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { platformServices } from '../../../platform/platformServices';
import { useSafeAwait } from '../../foundation/hooks/useSafeAwait';
import { ZorvanLazyError } from '../zorvanLazy';
import { ForceAppReloadPopup } from './ForceAppReloadPopup';

const TAG = 'ZorvanSuspense';

interface State {
  readonly failure?: { readonly error: unknown };
}

/** Offers a restart for a chunk that the server doesn't have. Every other error goes on to the enclosing boundary. */
export class SuspenseErrorBoundary extends Component<{ readonly children: ReactNode }, State> {
  override state: State = {};

  static getDerivedStateFromError(error: unknown): State {
    return { failure: { error } };
  }

  override render(): ReactNode {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (failure.error instanceof ZorvanLazyError) return <ChunkFailure error={failure.error} />;
    throw failure.error;
  }
}

function ChunkFailure({ error }: { readonly error: ZorvanLazyError }) {
  const [isConnected, setIsConnected] = useState<boolean>();
  const safeAwait = useSafeAwait();
  useEffect(() => {
    void safeAwait(fetchIsConnected()).then((answer) => {
      if (answer) Log.error(TAG, 'Suspense error: network connected. Recognizing as missing chunk error.', error);
      else Log.error(TAG, 'Suspense error: network not connected. Forwarding error.', error);
      setIsConnected(answer);
    });
  }, [error, safeAwait]);

  if (isConnected === false) throw error;
  return isConnected ? <ForceAppReloadPopup /> : null;
}

/** A device that can't tell counts as not connected. */
function fetchIsConnected(): Promise<boolean> {
  return platformServices.network.fetch().then(
    (state) => state.isConnected,
    () => false,
  );
}
