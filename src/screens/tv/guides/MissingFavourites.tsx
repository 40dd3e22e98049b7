import { EmptyChannelListPopup } from '../../guide/bar/EmptyChannelListPopup';
import { useGuideChannels } from '../../guide/useGuideChannels';

/** For a television that has no channel to lead on to: the last favourite may have been taken off on another device. */
export function MissingFavourites() {
  const { guide } = useGuideChannels();
  return guide && <EmptyChannelListPopup {...guide} />;
}
