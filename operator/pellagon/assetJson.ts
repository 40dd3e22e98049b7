/*
 * Describes channels, guide events, titles and their streams as the JSON that these services send.
 * The Viewing passed in settles the language, the moment and the household whose rights and
 * purchases show in the result. Streams are described in one place, for channels as well as for
 * the commands that hand out play addresses, so the choice and order of formats stay the same. A
 * field without a value is set to undefined, which JSON.stringify leaves out.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Channel, Episode, GuideEvent, Programme } from '../catalogue/assets';
import { MINUTE_MS } from '../catalogue/time';
import { GENRE_NAMES } from '../catalogue/words/genreNames';
import { formatOf, subjectOf } from '../household/playback';
import type { Language } from '../language';
import type { JsonRecord } from '../server/request';
import type { StreamFormat, StreamSubject } from '../streams/streamSource';
import { streamUrl } from '../streams/streamSource';
import type { Viewing } from './call';
import { rulesOf } from './channelRules';
import { findPurchaseId } from './purchases';
import { ratingOf } from './ratings';
import { vendorOf } from './vendors';

export function channelJson(channel: Channel, viewing: Viewing): JsonRecord {
  const { household, language, nowMs } = viewing;
  const { uid, title, number } = channel;
  // The subscription shows twice: as a list with one entry or none, and in the streams, which are
  // given only to subscribers and only if there is something to play at this moment.
  const isSubscribed = household.hasChannel(channel, nowMs);
  // The restart time becomes a text below, whatever its type: "30" for channel 7, "current" for
  // channel 4 and "10080" for a channel without an exception, provided that the account isn't
  // basic and the channel is television.
  const { canPause, canWindOn, restartMinutes, isRecordable } = rulesOf(channel, household);
  const subject = subjectOf(channel, nowMs);
  return {
    id: uid,
    callLetters: title[language],
    caption: title[language],
    majorNumber: String(number),
    subscribed: isSubscribed ? [{ id: 'television' }] : [],
    sourceSummary: isSubscribed && subject ? streamsJson(subject, formatOf(channel), viewing) : [],
    // Each a text, like everything that the operator can set at a channel.
    domainProperties: {
      isPLTVAvailable: `${canPause}`,
      isFFWDEnabledPLTV: `${canWindOn}`,
      isFFWDEnabledCUTV: `${canWindOn}`,
      isFFWDEnabledSOTV: `${canWindOn}`,
      isRestartTVAvailable: `${restartMinutes}`,
      isRecordableNDVR: `${isRecordable}`,
    },
  };
}

export function eventJson(event: GuideEvent, { language, catalogue }: Viewing): JsonRecord {
  const { uid, title, startMs, endMs, channel, programme } = event;
  // Decides both firstRun and the air date. That date is the UTC day, because of toISOString: a
  // start at 00:30 in a zone two hours ahead gets the day before.
  const isNew = catalogue.guide.isFirstShowing(event);
  return {
    ...peopleAndGenres(programme, language),
    ...(programme.type === Vrx8AssetType.Episode && episodeJson(programme, language)),
    id: uid,
    channelID: channel.uid,
    title: title[language],
    startDateTime: startMs,
    endDateTime: endMs,
    duration: (endMs - startMs) / MINUTE_MS,
    shortDesc: programme.synopsis[language],
    yearOfRelease: programme.year,
    origAirDate: isNew ? new Date(startMs).toISOString().slice(0, 10) : undefined,
    posterID: programme.uid,
    rating: ratingOf(programme),
    firstRun: isNew,
    isPPV: channel.isPayPerView ?? false,
  };
}

/** An episode goes by the name of its series. */
export function mediaJson(media: Programme, viewing: Viewing): JsonRecord {
  const { language } = viewing;
  // The id that clients send back as "purch" when they open a lease or set a bookmark. Without a
  // purchase the field "purchased" is undefined.
  const purchaseID = findPurchaseId(media.uid, viewing);
  // Kept as a constant so that TypeScript narrows the media where it is tested. The episode's own
  // title isn't lost: episodeJson gives it as episodeName. The duration here is in seconds,
  // whereas eventJson gives minutes.
  const isEpisode = media.type === Vrx8AssetType.Episode;
  return {
    ...peopleAndGenres(media, language),
    ...(isEpisode && episodeJson(media, language)),
    id: media.uid,
    title: (isEpisode ? media.season.series : media).title[language],
    vendor: vendorOf(media),
    duration: media.durationS,
    sourceSummary: [{ container: formatOf(media) }],
    shortDesc: media.synopsis[language],
    longDesc: (media.longSynopsis ?? media.synopsis)[language],
    year: media.year,
    rating: ratingOf(media),
    purchased: purchaseID && { purchaseID },
  };
}

/** What is protected is served as DASH alone. */
export function streamsJson(
  subject: StreamSubject,
  preferred: StreamFormat,
  { origin }: Pick<Viewing, 'origin'>,
): JsonRecord[] {
  // Without protection both formats are offered, the preferred one first.
  const formats: StreamFormat[] = subject.isProtected
    ? ['dash']
    : preferred === 'dash'
      ? ['dash', 'hls']
      : ['hls', 'dash'];
  // The address keeps the plain format; only the container's name changes. A rolling subject
  // without protection that prefers HLS yields "hls" and then "dash_x", neither with a key id.
  return formats.map((format) => ({
    url: streamUrl(origin, subject, format),
    // Of what has been on television, with more than the live stream had.
    container: format === 'dash' && subject.kind === 'rolling' ? 'dash_x' : format,
    encKeyId: subject.isProtected ? subject.id : undefined,
  }));
}

/**
 * The season goes out as a text, but the episode number as a number.
 */
function episodeJson({ title, number, season }: Episode, language: Language): JsonRecord {
  return {
    seriesID: season.series.uid,
    season: String(season.number),
    episodeNum: number,
    episodeName: title[language],
  };
}

/**
 * The defaults make sure that a programme without known people has empty lists instead of missing
 * ones.
 */
function peopleAndGenres({ genre, actors = [], directors = [] }: Programme, language: Language): JsonRecord {
  return {
    genres: [GENRE_NAMES[genre][language]],
    actors: actors.map((person) => person[language]),
    directors: directors.map((person) => person[language]),
  };
}
