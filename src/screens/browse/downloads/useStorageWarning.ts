import { mw } from '../../../core/mw';
import { DownloadEvent } from '../../../model/downloads/downloadTypes';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { tellStorageIsLow } from './downloadDialogs';

/** Tells when a download finds no room on the device. Not while something plays: that can wait. */
export function useStorageWarning(): void {
  const { isScreenFocused } = useIsScreenFocused();
  useServiceListener(DownloadEvent.DeviceStorageLow, tellStorageIsLow, () => mw.downloadManager, isScreenFocused);
}
