import { useEffect } from 'react';
import { developerInfo } from '../../services/system/developerInfo';
import { ShareLogsButton } from '../../ui/frame/logSharing/ShareLogsButton';

/** For whoever is asked for help: what this device knows, in a corner, and its logs where it can share them. */
export function ErrorReport() {
  useEffect(() => developerInfo.enable(), []);
  return <ShareLogsButton />;
}
