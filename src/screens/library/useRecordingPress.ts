import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { RecordingStatus } from '../../model/recordings/recordingTypes';
import { ContentLocation } from '../../playback/playerEvents';
import { openRecordingsFolder } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { openMedia } from '../browse/tiles/openMedia';
import { useItemOpener } from '../browse/tiles/useItemOpener';

/** Opens a recording's details, or the folder of a series with what it has of that status. The screen draws the popup. */
export function useRecordingPress(status: RecordingStatus, topLevelSeries?: RecordingObject) {
  const navigation = useNavigation();
  const { openItem, popup } = useItemOpener();
  const onRecordingPress = (recording: RecordingObject) =>
    openItem(recording, async () => {
      if (isSeriesRecording(recording)) return openRecordingsFolder(navigation, recording, status, topLevelSeries);
      await openMedia(navigation, recording, { contentLocation: ContentLocation.PVR });
    });
  return { onRecordingPress, popup };
}
