import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';

const seasonOf = (recording: RecordingObject) =>
  recording.series?.seasonNumber ?? findEpisode(recording)?.seasonNumber ?? 0;
const numberOf = (recording: RecordingObject) => findEpisode(recording)?.number ?? 0;

/** By season, and then by episode. Those that tell neither stay in the order of the back office. */
export function sortChildren(children: readonly RecordingObject[]): readonly RecordingObject[] {
  return [...children].sort((a, b) => seasonOf(a) - seasonOf(b) || numberOf(a) - numberOf(b));
}
