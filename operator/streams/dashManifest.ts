/*
 * Builds an MPEG-DASH manifest as one string, from the inside out: helpers return finished XML,
 * which their callers nest in larger elements. The subject decides which adaptation sets there
 * are, and each track in them passes through representation(), where its segment addresses are
 * made. The time passed in reaches just the publish time and the clock element, so no segment list
 * has to be kept up to date. Nothing is stored between calls.
 */
import { protectionHeader } from './encryption';
import { keyIdOf } from './Keyring';
import { LIVE_WINDOW_S, playingTimeS } from './segmentRange';
import type { StreamSubject } from './streamSource';
import type { LanguageTrack, Track } from './tracks';
import {
  channelsOf,
  hasPicture,
  hasSpecialTracks,
  INIT_NAME,
  labelOf,
  languageTracks,
  layoutOf,
  renditionsOf,
  SEGMENT_EXTENSIONS,
  SEGMENT_S,
  SOUND,
  segmentDurationS,
  THUMBNAILS,
  thumbnailTracks,
  trackName,
  VIDEO,
} from './tracks';
import type { Attributes } from './xmlElement';
import { element, xmlDocument } from './xmlElement';

const CLEAR_KEY_SYSTEM = 'urn:uuid:e2719d58-a985-b3c9-781a-b030af78d30e';

/** As far behind the edge as HLS players keep by their own rule. */
const LIVE_DELAY_S = 3 * SEGMENT_S;

/** Segments are addressed by a template: the size is the same for any length, and a live manifest never goes stale. */
export function dashManifest(subject: StreamSubject, nowMs: number): string {
  const now = new Date(nowMs).toISOString();
  // Without a picture the subtitles and thumbnails go too, and the sound sets stand alone.
  const sets = hasPicture(subject)
    ? [videoSet(subject), ...soundSets(subject), ...subtitleSets(subject), ...thumbnailSets(subject)]
    : soundSets(subject);
  const children = [element('Period', { id: 'main', start: `PT${originOf(subject).periodS}S` }, sets)];
  // A radio station leaves it to the device to know the time.
  if (subject.kind !== 'onDemand' && hasPicture(subject)) {
    // The direct scheme carries the time in the manifest itself, so a player can correct a wrong
    // clock without another request. That matters because it works out the newest segment from the
    // clock.
    children.push(element('UTCTiming', { schemeIdUri: 'urn:mpeg:dash:utc:direct:2014', value: now }));
  }
  const attributes = {
    xmlns: 'urn:mpeg:dash:schema:mpd:2011',
    'xmlns:cenc': 'urn:mpeg:cenc:2013',
    profiles: 'urn:mpeg:dash:profile:isoff-live:2011',
    minBufferTime: `PT${SEGMENT_S}S`,
    ...timing(subject, now),
  };
  return xmlDocument(element('MPD', attributes, children));
}

/** What is protected is cut out of its channel's own timeline, as many packagers do. */
function originOf(subject: StreamSubject): { readonly timelineS: number; readonly periodS: number } {
  // A live stream counts from the epoch, so its start is 0, and timing() doesn't ask for the
  // origin of an on-demand one.
  const startS = subject.kind === 'rolling' ? subject.startS : 0;
  // The two parts add up to the start either way, so segment 0 begins at the same moment. With a
  // start of 1000 s, a clear stream is available from 00:16:40 on the first day of 1970 and its
  // period starts at PT0S; a protected one is available from 00:00:00 and its period starts at
  // PT1000S.
  return subject.isProtected ? { timelineS: 0, periodS: startS } : { timelineS: startS, periodS: 0 };
}

function timing(subject: StreamSubject, now: string): Attributes {
  // A static manifest needs its length, as there is no clock to tell a player where the segments
  // end.
  if (subject.kind === 'onDemand') {
    return { type: 'static', mediaPresentationDuration: `PT${playingTimeS(subject)}S` };
  }
  // A rolling stream gets no buffer depth, which in DASH means that everything since its start
  // stays available. This matches listedSegments(), where its first segment is always 0.
  return {
    type: 'dynamic',
    availabilityStartTime: new Date(originOf(subject).timelineS * 1000).toISOString(),
    publishTime: now,
    minimumUpdatePeriod: `PT${LIVE_WINDOW_S}S`,
    ...(subject.kind === 'live' && { timeShiftBufferDepth: `PT${LIVE_WINDOW_S}S` }),
    suggestedPresentationDelay: `PT${LIVE_DELAY_S}S`,
  };
}

/** No commercial system is named: a browser that has one would ask for a licence that can't be given here. */
function protection({ id, isProtected }: StreamSubject): string[] {
  // An empty list lets the callers spread the result without asking whether the stream is
  // protected.
  if (!isProtected) return [];
  const keyId = keyIdOf(id);
  // Puts the dashes of a UUID into 32 hex digits: 00112233445566778899aabbccddeeff becomes
  // 00112233-4455-6677-8899-aabbccddeeff.
  const uuid = keyId.toString('hex').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
  // The first element names the scheme and the default key, the second the key system with its
  // header. Both must carry the same key id as the encrypted segments, or a player asks for the
  // wrong key.
  return [
    element('ContentProtection', {
      schemeIdUri: 'urn:mpeg:dash:mp4protection:2011',
      value: 'cenc',
      'cenc:default_KID': uuid,
    }),
    element('ContentProtection', { schemeIdUri: CLEAR_KEY_SYSTEM, value: 'ClearKey1.0' }, [
      `<cenc:pssh>${protectionHeader(keyId).toString('base64')}</cenc:pssh>`,
    ]),
  ];
}

function videoSet(subject: StreamSubject): string {
  const renditions = renditionsOf(subject).map((rendition) => {
    const { codec, bandwidth, width, height } = rendition;
    return representation({ kind: 'video', rendition }, { codecs: codec, bandwidth, width, height });
  });
  // Protection comes before the renditions because the MPD schema fixes the order of child
  // elements.
  return element(
    'AdaptationSet',
    {
      contentType: 'video',
      mimeType: 'video/mp4',
      frameRate: VIDEO.frameRate,
      segmentAlignment: 'true',
      startWithSAP: 1,
    },
    [...protection(subject), ...renditions],
  );
}

function soundSets(subject: StreamSubject): string[] {
  // Each track has a set of its own: players switch freely between the representations of one set,
  // and must not slip into another language that way.
  return languageTracks(subject, 'sound').map((track) =>
    element('AdaptationSet', { contentType: 'audio', mimeType: 'audio/mp4', lang: track.language, startWithSAP: 1 }, [
      element('AudioChannelConfiguration', {
        schemeIdUri: 'urn:mpeg:dash:23003:3:audio_channel_configuration:2011',
        value: channelsOf(track),
      }),
      ...protection(subject),
      `<Label>${labelOf(track)}</Label>`,
      ...(hasSpecialTracks(subject) ? [role(track.trait === 'description' ? 'description' : 'main')] : []),
      representation(track, {
        codecs: SOUND.codec,
        bandwidth: SOUND.bandwidth,
        audioSamplingRate: SOUND.sampleRate,
      }),
    ]),
  );
}

function subtitleSets(subject: StreamSubject): string[] {
  return languageTracks(subject, 'subtitles').map((track) =>
    element('AdaptationSet', { contentType: 'text', mimeType: 'text/vtt', ...languageOf(track) }, [
      `<Label>${labelOf(track)}</Label>`,
      role(track.trait === 'forced' ? 'forced-subtitle' : 'subtitle'),
      representation(track, { bandwidth: 1000 }),
    ]),
  );
}

function languageOf({ language, trait }: LanguageTrack): Attributes {
  // An unnamed track loses its lang attribute altogether, while its label stays.
  return trait === 'unnamed' ? {} : { lang: language };
}

function role(value: string): string {
  return element('Role', { schemeIdUri: 'urn:mpeg:dash:role:2011', value });
}

function thumbnailSets(subject: StreamSubject): string[] {
  return thumbnailTracks(subject).map((track) => {
    // The announced size is that of the whole sheet: 5 columns and 2 rows of 160x90 tiles make
    // 800x180. The layout tells the player how to cut it.
    const { columns, rows } = track.sheet;
    const { width, height, bandwidth } = THUMBNAILS;
    return element('AdaptationSet', { contentType: 'image', mimeType: 'image/jpeg' }, [
      representation(track, { bandwidth, width: columns * width, height: rows * height }, [
        element('EssentialProperty', {
          schemeIdUri: 'http://dashif.org/guidelines/thumbnail_tile',
          value: layoutOf(track.sheet),
        }),
      ]),
    ]);
  });
}

function representation(track: Track, attributes: Attributes, properties: string[] = []): string {
  const id = trackName(track);
  // A player finds a segment by division: with a duration of 2, second 7 of the period lies in
  // number 3. Numbers must therefore start at 0, as they do in SegmentRange. Subtitles and
  // thumbnails have no initialization segment to point to.
  const template = element('SegmentTemplate', {
    ...(track.kind === 'video' || track.kind === 'sound' ? { initialization: `${id}/${INIT_NAME}` } : {}),
    media: `${id}/$Number$.${SEGMENT_EXTENSIONS[track.kind]}`,
    startNumber: 0,
    timescale: 1,
    duration: segmentDurationS(track),
  });
  return element('Representation', { id, ...attributes }, [...properties, template]);
}
