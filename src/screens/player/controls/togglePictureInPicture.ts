import { Log } from '../../../core/log';
import { platformServices } from '../../../platform/platformServices';
import { fullScreenControl } from '../fullScreen/FullScreenControl';

/** The browser refuses it unless it is called within the viewer's press. */
export function togglePictureInPicture(): void {
  // The page has nothing left to fill the display with.
  fullScreenControl.exitFullScreenMode();
  platformServices
    .loadPictureInPicture?.()
    .then((pictureInPicture) => pictureInPicture.toggleWindow())
    .catch((error: unknown) => Log.warn('togglePictureInPicture', 'The browser refused', error));
}
