import type shaka from 'shaka-player';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Track, TrackList, VideoResolutionList } from '../../nativePlayer';
import { AUDIO_DESCRIPTION, SUBTITLES_OFF } from '../../nativePlayer';

type Purpose = Pick<shaka.extern.AudioTrack, 'accessibilityPurpose' | 'roles'>;
type CriteriaFactory = shaka.extern.AdaptationSetCriteria.Factory;

const NO_SUBTITLES: Track = { id: SUBTITLES_OFF, language: SUBTITLES_OFF, codec: '', type: 'subtitle' };

export function readAudioTracks(player: shaka.Player): TrackList {
  const sources = player.getAudioTracks();
  return { tracks: sources.map(toAudioTrack), currentTrack: sources.findIndex(({ active }) => active) };
}

export function readSubtitleTracks(player: shaka.Player): TrackList {
  const sources = player.getTextTracks().filter(({ forced }) => !forced);
  if (sources.length === 0) return { tracks: [], currentTrack: -1 };
  const tracks = sources.map(({ id, language, codecs, kind }) => ({
    id: String(id),
    language,
    codec: codecs ?? '',
    type: kind === 'caption' ? 'cc' : 'subtitle',
  }));
  return { tracks: [NO_SUBTITLES, ...tracks], currentTrack: 1 + sources.findIndex(({ active }) => active) };
}

export function readVideoResolutions(player: shaka.Player): VideoResolutionList {
  const sources = player.getVideoTracks();
  return {
    videoResolutions: sources.map(({ width, height }) => ({ width: width ?? 0, height: height ?? 0 })),
    currentResolution: sources.findIndex(({ active }) => active),
  };
}

export function selectAudioTrack(player: shaka.Player, track: Track): void {
  const source = player.getAudioTracks().find((candidate) => toAudioTrack(candidate).id === track.id);
  if (!source) throw unknownTrack(track);
  // Choosing it again would empty the buffer.
  if (!source.active) player.selectAudioTrack(source);
}

export function selectSubtitleTrack(player: shaka.Player, track: Track): void {
  const source = player.getTextTracks().find(({ id }) => String(id) === track.id);
  if (!source && track.id !== NO_SUBTITLES.id) throw unknownTrack(track);
  player.selectTextTrack(source ?? findForcedSubtitles(player) ?? null);
}

/** The few lines that translate what the sound leaves in another language are shown while subtitles are off. */
function findForcedSubtitles(player: shaka.Player): shaka.extern.TextTrack | undefined {
  const sound = player.getAudioTracks().find(({ active }) => active);
  return player.getTextTracks().find(({ forced, language }) => forced && language === sound?.language);
}

/**
 * In HLS the library places subtitles by the video segments that come after a track was first chosen. Near the end none
 * come any more, so it is brought to heed them earlier: by a choice that is taken back before anything is fetched.
 */
export async function prepareSubtitles(player: shaka.Player): Promise<void> {
  const stream = player.getManifest()?.textStreams[0];
  if (!stream || player.isDynamic() || player.getManifestType() !== 'HLS') return;
  // Without its playlist, the track would come back later in place of the one that the viewer chooses meanwhile.
  await stream.createSegmentIndex();
  const tracks = player.getTextTracks();
  const track = tracks.find(({ id }) => id === stream.id);
  if (!track || !stream.segmentIndex || tracks.some(({ active }) => active)) return;
  player.selectTextTrack(track);
  player.selectTextTrack(null);
}

/** The library takes the first sound that will do, and one for the blind may be listed first. */
export function preferPlainSound(createCriteria: CriteriaFactory): CriteriaFactory {
  return () => {
    const criteria = createCriteria();
    const create = criteria.create.bind(criteria);
    criteria.create = (variants) => {
      const descriptions = variants.filter(({ audio }) => audio && isDescription(audio));
      return create([...variants.filter((variant) => !descriptions.includes(variant)), ...descriptions]);
    };
    return criteria;
  };
}

/** The library gives no id, and a place in its list changes while a track that fails is left out. */
function toAudioTrack(source: shaka.extern.AudioTrack): Track {
  const { language, codecs, roles, label, channelsCount, accessibilityPurpose } = source;
  const type = isDescription(source) ? AUDIO_DESCRIPTION : (roles[0] ?? '');
  const id = [language, label, codecs, channelsCount, accessibilityPurpose, ...roles].join('/');
  return { id, language, codec: codecs ?? '', type, channelCount: channelsCount ?? undefined };
}

function isDescription({ accessibilityPurpose, roles }: Purpose): boolean {
  return String(accessibilityPurpose) === 'visually impaired' || roles.includes('description');
}

function unknownTrack({ id }: Track): MWError {
  return new MWError(MWErrorType.InvalidParameter, `The stream has no track ${id}`);
}
