import { mw } from '../../core/mw';
import { isMobile } from '../../platform/flags';
import { DownloadsScreen } from './downloads/DownloadsScreen';
import { LibraryScreen } from './LibraryScreen';

/** A phone can have downloads of an operator who records nothing. */
export function Library() {
  return isMobile && !mw.configuration.isNPVRPossible ? <DownloadsScreen /> : <LibraryScreen />;
}
