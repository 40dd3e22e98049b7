import { vi } from 'vitest';
import { Configuration } from '../app/config/Configuration';
import type { BackOfficeEvents } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import type { PlaybackAsset } from '../backoffice/core/playback/PlaybackSession';
import { PlaybackSession } from '../backoffice/core/playback/PlaybackSession';
import type { PlaybackRequest, SessionOffer } from '../backoffice/core/playback/PlaybackSessionManager';
import { PlaybackSessionManager } from '../backoffice/core/playback/PlaybackSessionManager';
import { EventEmitter } from '../core/EventEmitter';
import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { delay } from '../core/timers';
import { ChannelObject } from '../model/media/ChannelObject';
import type { EventObject } from '../model/media/EventObject';
import type { ParentalProfile } from '../model/parental/ratings';
import { FakePlayer } from '../platform/fake/FakePlayer';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { ScriptedHttp, textResponse } from '../platform/fake/ScriptedHttp';
import { loadPlaybackEngine } from '../playback/loadPlaybackEngine';
import { loadPlayers } from '../playback/loadPlayers';
import { NativePlaybackEventProxy } from '../playback/NativePlaybackEventProxy';
import { PlayersManager } from '../playback/PlayersManager';
import type { CustomerEvents } from '../services/customer/customerEvents';
import type { InactivityEvents } from '../services/inactivity/inactivityEvents';
import type { Profile } from '../services/profile/Profile';
import type { SystemEvents } from '../services/system/systemEvents';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';
import { bindFakeModelContext } from './fakeModelContext';

// Loading takes real time, which a fake clock doesn't give.
await Promise.all([loadPlayers(), loadPlaybackEngine()]);

/** A back office that takes its time and counts streams. The address of a channel is its id. */
class CountingSessionManager extends PlaybackSessionManager {
  readonly tickets: string[] = [];
  readonly counted = new Set<PlaybackSession>();
  readonly delaysMs = { ticket: 10, count: 10, end: 10 };
  mostStreams = Infinity;
  refusal: MWError | undefined;
  assetOf = (id: string): PlaybackAsset => ({ url: id });

  get countedIds(): string[] {
    return [...this.counted].map(({ id }) => id);
  }

  override async offerSession(request: PlaybackRequest): Promise<SessionOffer | undefined> {
    if (request.playable.getUrl()) return undefined;
    this.tickets.push(request.media.id);
    await delay(this.delaysMs.ticket);
    if (this.refusal) throw this.refusal;
    const { id } = request.media;
    return { sessionId: id, asset: this.assetOf(id), accept: () => this.createPlaybackSession(request) };
  }

  override async destroySession(session: PlaybackSession): Promise<void> {
    await delay(this.delaysMs.end);
    this.counted.delete(session);
  }

  renewPlaybackSession(): Promise<PlaybackSession> {
    return Promise.reject(notSupported('Renewal'));
  }

  protected async createPlaybackSession({ media }: PlaybackRequest): Promise<PlaybackSession> {
    await delay(this.delaysMs.count);
    if (this.counted.size >= this.mostStreams) throw new MWError(MWErrorType.PlaybackTooManyConcurrentSessions);
    const session = new PlaybackSession(media.id, [this.assetOf(media.id)]);
    this.counted.add(session);
    return session;
  }
}

/** A break of one advertisement that can't be skipped. Times are written as "00:10:00". */
interface AdBreakFacts {
  readonly timeOffset: string;
  readonly duration: string;
}

function vmapOf(breaks: readonly AdBreakFacts[]): string {
  const elements = breaks.map(
    ({ timeOffset, duration }, id) => `
      <vmap:AdBreak timeOffset="${timeOffset}" breakType="linear" breakId="${id}"><vmap:AdSource><vmap:VASTAdData>
        <VAST version="3.0"><Ad id="${id}" sequence="1"><InLine><Creatives><Creative>
          <Linear><Duration>${duration}</Duration></Linear>
        </Creative></Creatives></InLine></Ad></VAST>
      </vmap:VASTAdData></vmap:AdSource></vmap:AdBreak>`,
  );
  return `<vmap:VMAP xmlns:vmap="http://www.iab.net/videosuite/vmap" version="1.0">${elements.join('')}</vmap:VMAP>`;
}

interface Facts {
  readonly profile?: Partial<ParentalProfile>;
  readonly languages?: { readonly audioLanguage?: string; readonly subtitleLanguage?: string };
  readonly settings?: Partial<Configuration>;
  /** On every channel. A lookup takes `GUIDE_DELAY_MS`. */
  readonly guide?: readonly EventObject[];
}

export const GUIDE_DELAY_MS = 50;

/** The real players between a fake device and a fake back office, with the channels "a" to "e". For fake timers. */
export function setUpPlayback({ profile, languages, settings, guide = [] }: Facts = {}) {
  const http = new ScriptedHttp();
  const platform = bindFakePlatform({ player: new FakePlayer(), http });
  const configuration = new Configuration();
  for (const [name, value] of Object.entries(settings ?? {})) Object.defineProperty(configuration, name, { value });
  bindFakeAdapters({});
  const backOffice = new CountingSessionManager();
  vi.spyOn(boProxy, 'playbackSessionManager', 'get').mockReturnValue(backOffice);
  const channel = (id: string, lcn: number) => new ChannelObject(id, id, '', lcn);
  const channels = [channel('a', 1), channel('b', 2), channel('c', 3), channel('d', 4), channel('e', 5)] as const;
  const players = new PlayersManager();
  new NativePlaybackEventProxy().setPlayers(players);

  async function getEvent(_channel: ChannelObject, time = new Date()): Promise<EventObject> {
    await delay(GUIDE_DELAY_MS);
    const event = guide.find(({ start, end }) => start <= time && time < end);
    if (!event) throw new MWError(MWErrorType.EPGEventNotFound);
    return event;
  }

  /** From now on every stream has these breaks. */
  function serveAds(breaks: readonly AdBreakFacts[]): void {
    backOffice.assetOf = (id) => ({ url: id, isAdvertisement: true });
    http.on('action=vmap', textResponse(vmapOf(breaks)));
  }

  bindFakeModelContext({ currentProfile: { ...profile } });
  const sessions = new EventEmitter<BackOfficeEvents>();
  const device = new EventEmitter<SystemEvents>();
  const activity = new EventEmitter<InactivityEvents>();
  const household = new EventEmitter<CustomerEvents>();
  bindFakeMiddleware({
    players,
    configuration,
    bo: { on: (name, listener) => sessions.on(name, listener) },
    system: { on: (name, listener) => device.on(name, listener) },
    inactivityMonitor: { on: (name, listener) => activity.on(name, listener) },
    downloadManager: { findDownload: () => undefined },
    customer: {
      regionId: null,
      currentProfile: languages as Profile | undefined,
      on: (name, listener) => household.on(name, listener),
    },
    catalog: {
      getEvent,
      getCurrentEvent: getEvent,
      getNextEvent: ({ end }) => getEvent(channels[0], end),
      getAllChannels: async () => channels,
      getChannels: async () => channels,
      getChannelById: (id) => channels.find((candidate) => candidate.id === id),
      on: () => () => {},
    },
  });
  return {
    ...platform,
    sessions,
    device,
    activity,
    native: platform.player,
    player: players.main,
    players,
    backOffice,
    channels,
    serveAds,
  };
}
