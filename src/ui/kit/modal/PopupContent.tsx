import { Log } from '../../../core/log';
import { isBigScreen } from '../../../platform/flags';
import { FullscreenActivityIndicator } from '../loading/FullscreenActivityIndicator';
import { zorvanLazy } from '../zorvanLazy';
import { PopupContentGrosso } from './PopupContentGrosso';

/** Popups tell of a lost network and of missing chunks, so they must not fail by either: the card stands in then. */
export const LazyPopupSheet = zorvanLazy(
  () =>
    import('./sheet/PopupContentPiccolo').then(
      (chunk) => chunk.PopupContentPiccolo,
      (error: unknown) => {
        Log.warn('Popup', 'The sheet could not be loaded', error);
        return PopupContentGrosso;
      },
    ),
  <FullscreenActivityIndicator visible />,
);

export const PopupContent = isBigScreen ? PopupContentGrosso : LazyPopupSheet;
