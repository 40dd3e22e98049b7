import { useState } from 'react';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useLogSharing } from '../../../ui/frame/logSharing/useLogSharing';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';

/** Resolves once the logs have left the device, or the viewer has given up. */
export function openLogSharing(): Promise<void> {
  return askInDialog<void>((close) => <LogSharing onEnd={close} />);
}

function LogSharing({ onEnd }: { readonly onEnd: () => void }) {
  const { loading, startLogSharing, logSharingElement } = useLogSharing();
  const [hasStarted, setHasStarted] = useState(false);
  useEffectOnce(() => void startLogSharing().then(() => setHasStarted(true)));
  // A phone can be done before anything was drawn, and `loading` then never changes.
  useChangeEffect(() => {
    if (!loading) onEnd();
  }, [loading, hasStarted]);
  return logSharingElement;
}
