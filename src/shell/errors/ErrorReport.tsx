import { useEffect } from 'react';
import { developerInfo } from '../../services/system/developerInfo';
import { ShareLogsButton } from '../../ui/frame/logSharing/ShareLogsButton';
import { useLaterCodePreload } from '../../ui/kit/modal/useLaterCodePreload';

/** For whoever is asked for help: what this device knows, in a corner, and its logs where it can share them. */
export function ErrorReport() {
  useEffect(() => developerInfo.enable(), []);
  // What draws that comes in the first pause, and there may have been no other screen to have one.
  useLaterCodePreload(true);
  return <ShareLogsButton />;
}
