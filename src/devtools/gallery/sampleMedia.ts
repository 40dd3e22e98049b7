/*
 * Builds sample media objects for rows and tiles, and makes the shared catalogue answer for them.
 * Small builders create films, airings, recordings and live events, fill in common metadata
 * through describe and pass them through unlocked. Times are relative to the moment of the call,
 * so what is on now stays so whenever the gallery is opened. The two channels are made once and
 * shared, because both the samples and the catalogue refer to them by ID.
 */
import { mw } from '../../core/mw';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import { LiveEventObject } from '../../model/media/LiveEventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { EntitlementState, SeriesType, SportEventType } from '../../model/media/mediaTypes';
import { BaseMetadata, Genre, SportMetadata, TeamObject } from '../../model/media/metadata';
import { SeriesObject } from '../../model/media/SeriesObject';
import { SportEventObject } from '../../model/media/SportEventObject';
import { Picture } from '../../model/pictures/Picture';
import { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType } from '../../model/recordings/recordingTypes';
import { SAMPLE_FILM_SECONDS, sampleFilm } from './sampleFilm';
import { samplePicture } from './samplePicture';

const SYNOPSIS =
  'A lighthouse keeper finds a letter that was sent to her forty years ago. Whoever wrote it seems to know what will happen next, and the last boat leaves at noon.';

/**
 * The one array is shared by all media that bring no pictures of their own, so it must not be
 * changed in place.
 */
const landscape = [new Picture('tile', samplePicture())];

const logoDrawing = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="180"><circle cx="70" cy="90" r="44" fill="#ff8a3d"/>
  <text x="128" y="106" fill="#fff" font-size="46" font-weight="bold" font-family="sans-serif">Meridel</text></svg>`;
const logo = [new Picture('logo', `data:image/svg+xml;base64,${btoa(logoDrawing)}`)];

const crest = (color: string) => {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="180" height="180"><path fill="${color}" d="M20 20h140v80q0 50-70 70q-70-20-70-70z"/></svg>`;
  // The colour goes into an attribute of the drawing, and base64 keeps its # from being read as
  // the start of a URL fragment.
  return new Picture('logo', `data:image/svg+xml;base64,${btoa(drawing)}`);
};

/** Without a profile everything would be locked. */
function unlocked<Media extends MediaObject>(media: Media, fields: Partial<Media> = {}): Media {
  // The given fields come last and win over the defaults, which is how a sample gets no pictures
  // or a logo in place of the landscape.
  return Object.assign(media, { isBlocked: () => false, pictures: landscape }, fields);
}

function describe<Metadata extends BaseMetadata>(metadata: Metadata): Metadata {
  // Changes the metadata it is given and returns the same object. For films this replaces the year
  // 2019 from sampleFilm with 2024.
  return Object.assign(metadata, {
    shortSynopsis: SYNOPSIS,
    productionYear: 2024,
    genres: [new Genre('drama', 'Drama')],
  });
}

/**
 * These IDs are what airing receives as channelId and what getChannelById looks up, so the three
 * must agree.
 */
const [meridel, farwend] = [
  unlocked(new ChannelObject('meridel', 'Meridel', 'Meridel News', 3), { pictures: logo }),
  unlocked(new ChannelObject('farwend', 'Farwend', 'Farwend Rail', 66), { pictures: [] }),
];

function airing(channelId: string, startMs: number, name = 'Under the Waves at Quillmoor'): EventObject {
  const title = sampleFilm(name);
  describe(title.metadata);
  // The name serves as ID too, so two airings with the default name differ only in their times and
  // channel. Each lasts an hour: one that began 20 minutes ago has 40 left.
  const event = new EventObject(name, name, title, new Date(startMs), new Date(startMs + HOUR_MS), channelId);
  return unlocked(event);
}

/** With as many marks as a tile has. */
function liveBroadcast(channelId: string, startMs: number): EventObject {
  const event = airing(channelId, startMs, 'The Harbour Regatta');
  const pcRatings = [{ authority: '', value: '12', minimumAge: 12, advisories: [] }];
  Object.assign(event, { isLiveBroadcast: true, isFirstShowing: true, pcRatings });
  // Defined rather than assigned, so that the value stands on the event itself even if its class
  // has an accessor of that name. defineProperty returns the event.
  return Object.defineProperty(event, 'hasTstv', { value: true });
}

function film(name: string, fields: Partial<ReturnType<typeof sampleFilm>> = {}) {
  const title = sampleFilm(name);
  describe(title.metadata);
  return unlocked(title, fields);
}

function recording(status: RecordingStatus): RecordingObject {
  // Began 26 hours ago and lasted one, so the programme has been over for 25 hours.
  const event = airing('meridel', Date.now() - 26 * HOUR_MS);
  // The bookmark of 1200 in a duration of 3600 puts the progress at one third.
  const fields = { status, event, duration: 3600, bookmark: 1200 };
  // The status is also the first argument, which keeps the recorded and the failed sample apart
  // although both hold the same programme.
  return unlocked(new RecordingObject(status, RecordingType.Single, event.name), fields);
}

function liveEvent(name: string, startMs: number, event?: SportEventObject): LiveEventObject {
  const [start, end] = [new Date(startMs), new Date(startMs + 2 * HOUR_MS)];
  // Looks at the start alone. With a length of two hours, an event that began an hour ago is on
  // and has an hour left.
  const isLive = startMs < Date.now();
  const metadata = describe(new BaseMetadata());
  return unlocked(
    new LiveEventObject({
      id: name,
      name,
      start,
      end,
      metadata,
      entitlementState: EntitlementState.Entitled,
      event,
      isLive,
    }),
  );
}

/**
 * Each call makes new objects, but the ID is the same, so the live game and the game to come are
 * the same match by ID.
 */
function game(): SportEventObject {
  // The away team comes first, so the order of the array does not tell who plays at home; isHome
  // does.
  const teams = [
    new TeamObject({ name: 'Port Ellery Rovers', isHome: false, logo: crest('#35d6f5') }),
    new TeamObject({ name: 'Velmora', isHome: true, logo: crest('#ff6161') }),
  ];
  const metadata = Object.assign(new SportMetadata(), {
    competitionName: 'Coastal League',
    stadiumName: 'Harbour Park',
    teamType: 'Women',
    teams,
  });
  return new SportEventObject({ id: 'game', name: 'Final', metadata, sportEventType: SportEventType.LiveEvent });
}

/** One item of every kind that rows show, by what is special about it. */
export function sampleMedia() {
  // Read on each call, so the times are right for that call and grow old if the result is kept for
  // long.
  const nowMs = Date.now();
  return {
    film: film('The Neighbour of Port Ellery'),
    'film that was begun': film('The Harbour at the Far End of the Northern Sea', {
      bookmark: SAMPLE_FILM_SECONDS / 3,
    }),
    'without a picture': film('Long Night', { pictures: [] }),
    'with a picture that fails': film('The Zelmont Protocol', {
      pictures: [new Picture('tile', 'data:image/png,nothing')],
    }),
    locked: Object.assign(film('After Dark'), { isBlocked: () => true }),
    trailer: film('Norrabel’s Picnic', { isTrailer: true }),
    series: unlocked(
      new SeriesObject('series', 'Low Tide at Velmora', describe(new BaseMetadata()), SeriesType.Series),
    ),
    channel: meridel,
    'channel without a logo': farwend,
    'programme that is on': airing('meridel', nowMs - 20 * MINUTE_MS),
    'live broadcast': liveBroadcast('meridel', nowMs - 20 * MINUTE_MS),
    'on a channel without a logo': airing('farwend', nowMs - 40 * MINUTE_MS, 'Night Train'),
    'programme of tomorrow': airing('meridel', nowMs + 24 * HOUR_MS),
    recording: recording(RecordingStatus.Recorded),
    'failed recording': recording(RecordingStatus.Failed),
    'live event that is on': liveEvent('Open Air in Marrowen', nowMs - HOUR_MS),
    'live event to come': liveEvent('Winter Gala', nowMs + HOUR_MS),
    'live game': liveEvent('Final', nowMs - HOUR_MS, game()),
    'game to come': liveEvent('Final', nowMs + 3 * HOUR_MS, game()),
  };
}

/** Has the catalogue answer from the sample media. */
export function fakeCatalog(): void {
  // Replaces just these methods on the shared catalogue object and leaves the others in place. It
  // has to run before a component asks for one of them.
  Object.assign(mw.catalog, {
    getPictureUrl: ({ media }: { media: MediaObject | Picture }) =>
      media instanceof Picture ? media.url : (media.pictures[0]?.url ?? ''),
    // Gives undefined for an ID other than those of the two sample channels.
    getChannelById: (id: string) => [meridel, farwend].find((channel) => channel.id === id),
    getCurrentEvent: async ({ id }: ChannelObject) => {
      // Makes a new event on each call, always 20 minutes in, for whatever channel is asked about.
      // The longer name gives tiles more text to fit.
      const event = airing(id, Date.now() - 20 * MINUTE_MS, 'Under the Waves at Quillmoor, and Back to the Shore');
      return Object.defineProperty(event, 'hasTstv', { value: true });
    },
  });
}
