import '../../src/main';
import { mw } from '../../src/core/mw';
import { HOUR_MS } from '../../src/core/time';
import type { ChannelObject } from '../../src/model/media/ChannelObject';
import { Location } from '../../src/model/media/ChannelObject';
import { EventObject } from '../../src/model/media/EventObject';
import { isContent } from '../../src/model/media/guards';
import type { MediaObject } from '../../src/model/media/MediaObject';
import { RecordingObject } from '../../src/model/recordings/RecordingObject';
import { RecordingType } from '../../src/model/recordings/recordingTypes';
import type { TrackList } from '../../src/platform/nativePlayer';
import { platformServices } from '../../src/platform/platformServices';
import { loadPlayers } from '../../src/playback/loadPlayers';
import { PlayerViews } from '../../src/playback/PlayerViews';
import { PlayerEvent } from '../../src/playback/playerEvents';
import { RewindDirection } from '../../src/playback/rewinder/rewinderTypes';

const REPORTS = [
  PlayerEvent.Buffering,
  PlayerEvent.ParametersChanged,
  PlayerEvent.PositionChanged,
  PlayerEvent.VideoResolutionsChanged,
] as const;

const VIEW = PlayerViews.Floater;

function getChannel(id: string): ChannelObject {
  const channel = mw.catalog.getChannelById(id);
  if (!channel) throw new Error(`There is no channel ${id}`);
  return channel;
}

async function fetchProgramme(channelId: string, stepsBack: number): Promise<EventObject> {
  let event = await mw.catalog.getCurrentEvent(getChannel(channelId));
  for (let step = 0; step < stepsBack; step++) event = await mw.catalog.getPreviousEvent(event);
  return mw.catalog.getEventById(event.id);
}

async function fetchFirstId(filter: string): Promise<string> {
  const { value } = await mw.catalog
    .getContent([{ value: filter, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0 }], { pageSize: 1 })
    .next();
  return value[0]?.id ?? '';
}

/** Each is fetched anew, with the bookmark that the back office has. */
const samples = {
  catchUp: () => fetchProgramme('channel-1', 2),
  protectedCatchUp: () => fetchProgramme('channel-24', 2),
  protectedStartOver: () => fetchProgramme('channel-24', 0),
  startOverInHls: () => fetchProgramme('channel-1', 0),
  startOverInDash: () => fetchProgramme('channel-2', 0),
  liveInHls: async () => getChannel('channel-1'),
  liveInDash: async () => getChannel('channel-2'),
  trailer: async () => (await mw.catalog.getTitleById('film-1')).trailers[0],
  preview: async () => (await mw.catalog.getTitleById('film-1')).previews[0],
  reel: () => mw.catalog.getReelById('reel-1'),
  filmWithAds: () => mw.catalog.getTitleById('film-with-ads'),
  freeChannel: async () => getChannel('channel-201'),
  liveEvent: async () => mw.catalog.getLiveEventById(await fetchFirstId('live-events')),
  replay: async () => mw.catalog.getSportEventById(await fetchFirstId('match-replays')),

  /** This back office keeps no recordings. It gives ticket and bookmark by the id, so a past programme lends its own. */
  async recording() {
    const event = await fetchProgramme('channel-2', 2);
    const durationS = (event.end.getTime() - event.start.getTime()) / 1000;
    return Object.assign(new RecordingObject(event.id, RecordingType.Single, event.name), {
      event,
      duration: durationS,
      bookmark: event.bookmark,
      contents: [event.getPlayable()].filter(isContent),
    });
  },

  /** This back office gives no channel an address of its own. */
  async channelWithDeadAddress() {
    return Object.assign(getChannel('channel-2'), { location: new Location(`${location.origin}/dead.mpd`, true) });
  },
} satisfies Record<string, () => Promise<MediaObject | undefined>>;

/** Notes where the player is whenever a picture can be seen. */
function watchPictures({ target: video }: Event): void {
  if (!(video instanceof HTMLVideoElement)) return;
  const source = video.currentSrc;
  const look = () => {
    if (video.currentSrc !== source) return;
    if (video.checkVisibility({ visibilityProperty: true }))
      seenAtS.push(mw.players.main.getParameters().position ?? 0);
    video.requestVideoFrameCallback(look);
  };
  video.requestVideoFrameCallback(look);
}

const seenAtS: number[] = [];
const events: string[] = [];
const reports: Record<string, unknown> = {};
const errors: string[] = [];

function mountOnce(): void {
  if (document.querySelector('[data-testid="stage"]')) return;
  const element = document.body.appendChild(document.createElement('div'));
  element.dataset.testid = 'stage';
  element.style.cssText = 'position:fixed;top:0;left:0;width:100%;height:100%;background:#000';
  platformServices.player.registerView(VIEW, element);
  for (const name of Object.values(PlayerEvent)) mw.players.main.on(name, () => void events.push(name));
  for (const name of REPORTS) mw.players.main.on(name, (report) => void Object.assign(reports, { [name]: report }));
  mw.players.main.on(PlayerEvent.Error, (error) => void errors.push(String(error)));
}

const stage = {
  /** Of the playback that was started last. */
  events,
  /** The last of each kind. */
  reports,
  /** Of all playbacks. */
  errors,

  get player() {
    return mw.players.main;
  },

  /** From its bookmark. Answers its id. */
  async play(sample: Sample): Promise<string | undefined> {
    await loadPlayers();
    mountOnce();
    const media = await samples[sample]();
    events.length = 0;
    await mw.players.main.start(VIEW, media, { position: media?.bookmark || undefined });
    return media?.id;
  },

  async chooseLanguage(language: string): Promise<void> {
    const player = mw.players.main;
    const pick = ({ tracks }: TrackList) => {
      const track = tracks.find((candidate) => candidate.language === language);
      if (!track) throw new Error(`There is no track in ${language}`);
      return track;
    };
    await player.setCurrentAudioLanguageTrack(pick(player.getAudioLanguages()));
    await player.setCurrentSubtitleTrack(pick(player.getSubtitleLanguages()));
  },

  /** The places of all pictures that the viewer has seen since `lockUntilNow`. */
  seenAtS,

  /** On every channel a programme ends now that a child may not see. Answers the second. */
  lockUntilNow(): number {
    const now = new Date();
    const locked = Object.assign(new EventObject('locked', '', undefined, new Date(0), now), { isBlocked: () => true });
    const open = new EventObject('open', '', undefined, now, new Date(now.getTime() + HOUR_MS));
    Object.defineProperty(mw.customer.currentProfile, 'isPCEnabled', { value: true });
    Object.defineProperty(mw.catalog, 'getEvent', {
      value: async (_: unknown, at = now) => (at < now ? locked : open),
    });
    document.addEventListener('loadstart', watchPictures, true);
    return now.getTime() / 1000;
  },

  windForward: () => mw.players.main.startRewind(RewindDirection.FastForward),

  fetchBookmark: async (sample: Sample) => (await samples[sample]())?.bookmark,
};

export type Sample = keyof typeof samples;

declare global {
  interface Window {
    stage: typeof stage;
  }
}

window.stage = stage;
