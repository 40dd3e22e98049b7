import { Circle, CloudAlert, Download, MonitorCheck, Pencil, Shield, Trash } from 'lucide';
import { IconType } from '../IconType';
import type { Drawing } from './Drawing';
import { dot, line, ring, scaled, solid } from './shapes';

const series = (first: Drawing) => [...first, ...line('M15.5 6.5a8.5 8.5 0 0 1 0 11M19.5 6.5a8.5 8.5 0 0 1 0 11')];

// The mark of a recording in the upper corner, beside what is done to it.
const badged = (action: Drawing) => [...scaled(action, 0.8, 2), ...dot(2, 3.5, 3.5)];

export const recordingDrawings = {
  [IconType.Record]: [...Circle, ...dot(4)],
  [IconType.RecordDot]: dot(7),
  [IconType.RecordingDot]: dot(7),
  [IconType.ScheduledRecordDot]: ring(7),
  [IconType.CompletedRecordDot]: [...ring(9), ...line('m8.5 12 2.5 2.5 4.5-5')],
  [IconType.FailedRecording]: [...ring(9), ...line('M12 8v4.5m0 3.5h.01')],
  [IconType.SeriesRecordingDot]: series(dot(6, 8)),
  [IconType.SeriesScheduledRecordDot]: series(ring(6, 8)),
  [IconType.CancelRecording]: [...Circle, ...dot(3), ...line('m5 5 14 14')],
  [IconType.ModifyRecording]: badged(Pencil),
  [IconType.DeleteRecording]: badged(Trash),
  [IconType.IsDeleteProtected]: Shield,
  [IconType.IsDeleteProtectedSolid]: solid(Shield),
  [IconType.Download]: Download,
  [IconType.Downloaded]: MonitorCheck,
  [IconType.DownloadFailed]: CloudAlert,
};
