/*
 * Narrows a value of unknown kind to the type that its kind promises, so that callers can read the
 * fields of that kind without a cast. The kind checks compare what getType() answers, and the
 * optional call makes null and undefined fail them without an error. The finer checks first ask a
 * broader one and then read a further field, which is there once the kind is settled. isContent
 * works differently: it looks at the class, so Content is imported as a value and not just as a
 * type.
 */
import type { Download } from '../downloads/downloadTypes';
import type { RecordingObject } from '../recordings/RecordingObject';
import { RecordingType } from '../recordings/recordingTypes';
import type { ChannelObject } from './ChannelObject';
import { Content } from './Content';
import type { EventObject } from './EventObject';
import type { LiveEventObject } from './LiveEventObject';
import { MediaType, SeriesType } from './mediaTypes';
import type { Playable } from './Playable';
import type { ReelObject } from './ReelObject';
import type { SeriesObject } from './SeriesObject';
import type { SportEventObject } from './SportEventObject';
import type { Episode, TitleObject } from './TitleObject';

/** A media record, a download, or nothing. */
export type MaybeMedia = { getType(): MediaType } | null | undefined;

export type SingleRecording = RecordingObject & { readonly recordingType: RecordingType.Single };
export type SeriesRecording = RecordingObject & { readonly recordingType: RecordingType.Series };
export type Season = SeriesObject & { readonly seriesType: SeriesType.Season };
/**
 * The plain live event may have null for its game; here the game is known to be there.
 */
export type LiveSportEvent = LiveEventObject & { readonly event: SportEventObject };
/** A trailer that plays within the details of its title. */
export type EmbeddedTrailer = TitleObject & { getType(): MediaType.EmbeddedTrailer };

export function isTitle(media: MaybeMedia): media is TitleObject {
  return media?.getType() === MediaType.Title;
}

/**
 * An embedded trailer fails this even if it carries an episode, because isTitle asks for the exact
 * kind. Nothing is asked about the season or series, so isSeriesEpisode is the stricter test.
 */
export function isEpisode(media: MaybeMedia): media is TitleObject & { readonly episode: Episode } {
  return isTitle(media) && media.episode !== null;
}

/**
 * Its type extends TitleObject, yet isTitle answers false for it, since the two kinds differ. Code
 * that wants both has to ask both, as findTitle does.
 */
export function isEmbeddedTrailer(media: MaybeMedia): media is EmbeddedTrailer {
  return media?.getType() === MediaType.EmbeddedTrailer;
}

export function isEvent(media: MaybeMedia): media is EventObject {
  return media?.getType() === MediaType.Event;
}

export function isChannel(media: MaybeMedia): media is ChannelObject {
  return media?.getType() === MediaType.Channel;
}

/** It has a picture and a guide. */
export function isTvChannel(media: MaybeMedia): media is ChannelObject & { isRadio: false; isVirtual: false } {
  return isChannel(media) && !media.isRadio && !media.isVirtual;
}

export function isRecording(media: MaybeMedia): media is RecordingObject {
  return media?.getType() === MediaType.Recording;
}

export function isSingleRecording(media: MaybeMedia): media is SingleRecording {
  return isRecording(media) && media.recordingType === RecordingType.Single;
}

export function isSeriesRecording(media: MaybeMedia): media is SeriesRecording {
  return isRecording(media) && media.recordingType === RecordingType.Series;
}

/** A season too. */
export function isSeries(media: MaybeMedia): media is SeriesObject {
  const type = media?.getType();
  return type === MediaType.Series || type === MediaType.Season;
}

export function isSeason(media: MaybeMedia): media is Season {
  // The kind alone doesn't settle it: isSeries lets both kinds through, and seriesType decides. A
  // record with VirtualSeries is thus a series but no season.
  return isSeries(media) && media.seriesType === SeriesType.Season;
}

export function isLiveEvent(media: MaybeMedia): media is LiveEventObject {
  return media?.getType() === MediaType.LiveEvent;
}

export function isLiveSportEvent(media: MaybeMedia): media is LiveSportEvent {
  // The game may be null, which isSportEvent answers with false, so no check of its own is needed.
  return isLiveEvent(media) && isSportEvent(media.event);
}

export function isSportEvent(media: MaybeMedia): media is SportEventObject {
  return media?.getType() === MediaType.Sport;
}

export function isReel(media: MaybeMedia): media is ReelObject {
  return media?.getType() === MediaType.Reel;
}

export function isDownload(media: MaybeMedia): media is Download {
  return media?.getType() === MediaType.Download;
}

/** Neither a channel nor a bare stream. */
export function isContent(playable: Playable | null | undefined): playable is Content {
  // Subclasses of Content pass as well, and instanceof is false for null and undefined.
  return playable instanceof Content;
}
