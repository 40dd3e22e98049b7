import { AppRoutes } from '../../../core/AppRoutes';
import { isDownload, isRecording } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { replaceWithMediaDetails } from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';

type PlayerNavigation = Pick<AppNavigation, 'getState' | 'goBack' | 'dispatch'>;

/** To the details of what was watched, from which the viewer goes on. Those of a download may be out of reach. */
export function leaveAfter(media: MediaObject, navigation: PlayerNavigation, contentLocation: string): void {
  const { routes, index } = navigation.getState();
  const cameFromDetails = routes[index - 1]?.name === AppRoutes.MediaDetail;
  if (cameFromDetails || isDownload(media)) {
    navigation.goBack();
    return;
  }
  const shown = (isRecording(media) && media.event) || media;
  replaceWithMediaDetails(navigation, shown, contentLocation);
}
