/*
 * Plans what channels air, one broadcast day at a time, from 03:00 UTC to 03:00 UTC. A query is
 * turned into day numbers, each day is planned from a random of its own, and events outside the
 * window are dropped. No event crosses the end of its day, so a window needs no other days than
 * those it touches. Only the choice of programmes per channel is kept between calls; events are
 * new objects each time, to be compared by uid.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Clock } from '../clock';
import { Random } from '../random';
import type { Channel, GuideEvent, Programme } from './assets';
import type { Fixtures } from './Fixtures';
import type { Library } from './library';
import { DAY_MS, HOUR_MS, MINUTE_MS } from './time';

const PAST_MS = 14 * DAY_MS;
const FUTURE_MS = 21 * DAY_MS;
const CATCH_UP_MS = 7 * DAY_MS;
/** All channels change programme here, which lets any day be planned without the one before. */
const DAY_START_MS = 3 * HOUR_MS;
const MATCH_START_MS = 18 * HOUR_MS;
const LATE_CHANNEL = 21;
/** It is on, and tells nothing of what it airs. */
const SILENT_CHANNEL = 803;
const CHILDRENS_CHANNEL = 208;
const NIGHT_MS = 7 * HOUR_MS;
const SLOT_STEP_MS = 5 * MINUTE_MS;
const SHORTEST_SLOT_MS = 20 * MINUTE_MS;

const EVENT_UID = /^(?<channelUid>channel-\d+)-at-(?<minute>\d+)$/;

/** Keeps no events: a channel's day follows from the seed, and is planned whenever it is asked for. */
export class Guide {
  private readonly repertoires = new Map<Channel, readonly Programme[]>();

  constructor(
    private readonly options: {
      seed: string;
      clock: Clock;
      library: Library;
      fixtures: Fixtures;
      channels: readonly Channel[];
    },
  ) {}

  /** Those that overlap the window, as far as the guide reaches. */
  getEvents(channel: Channel, fromMs: number, toMs: number): GuideEvent[] {
    return this.getAirings(channel, Math.max(fromMs, this.options.clock.nowMs() - PAST_MS), toMs);
  }

  /** Also those that the guide has forgotten, as what was recorded outlives it. */
  getAirings(channel: Channel, fromMs: number, toMs = Number.POSITIVE_INFINITY): GuideEvent[] {
    const lastMs = Math.min(toMs, this.options.clock.nowMs() + FUTURE_MS);
    if (fromMs >= lastMs) return [];

    const events: GuideEvent[] = [];
    for (let day = dayOf(fromMs); day <= dayOf(lastMs); day++) events.push(...this.planDay(channel, day));
    return events.filter((event) => event.endMs > fromMs && event.startMs < lastMs);
  }

  /** A channel repeats what it has, so only the newest season of a series counts as new. */
  isFirstShowing({ isLive, programme }: GuideEvent): boolean {
    // An episode counts as new whether it is live or not: with seasons 1 to 3, only those of
    // season 3 do. Anything else is new just when it is live.
    if (programme.type !== Vrx8AssetType.Episode) return isLive;
    const { series, number } = programme.season;
    return !this.options.library.seasons.some((season) => season.series === series && season.number > number);
  }

  findEvent(uid: string): GuideEvent | undefined {
    const { channelUid, minute } = EVENT_UID.exec(uid)?.groups ?? {};
    const channel = this.options.channels.find((candidate) => candidate.uid === channelUid);
    const startMs = Number(minute) * MINUTE_MS;
    // The uid has to match to the minute, so a time between two starts finds nothing. Nor is an
    // event found that has left the guide, as getEvents cuts it off.
    return channel && this.getEvents(channel, startMs, startMs + DAY_MS).find((event) => event.uid === uid);
  }

  private planDay(channel: Channel, day: number): GuideEvent[] {
    if (channel.link || channel.number === SILENT_CHANNEL) return [];
    if (channel.isPayPerView) return [this.planMatch(channel, day)];
    const random = new Random(`${this.options.seed} ${channel.uid} ${day}`);
    const repertoire = this.getRepertoire(channel);
    const dayEndMs = (day + 1) * DAY_MS + DAY_START_MS;
    const events: GuideEvent[] = [];
    for (let startMs = dayEndMs - DAY_MS; startMs < dayEndMs; ) {
      let programme = random.pick(repertoire);
      // Never the same programme twice in a row. The loop needs two different ones to choose from,
      // or it wouldn't end.
      while (programme === events.at(-1)?.programme) programme = random.pick(repertoire);
      const plannedEndMs = startMs + Math.ceil((programme.durationS * 1000) / SLOT_STEP_MS) * SLOT_STEP_MS;
      // A rest under twenty minutes goes to this event: a planned end at 02:45 becomes 03:00,
      // while one at 02:40 stays. An end past 03:00 is cut back to it, as the rest is then
      // negative.
      const endMs = dayEndMs - plannedEndMs < SHORTEST_SLOT_MS ? dayEndMs : plannedEndMs;
      events.push({
        type: Vrx8AssetType.EpgEvent,
        uid: uidOf(channel, startMs),
        title: programme.type === Vrx8AssetType.Episode ? programme.season.series.title : programme.title,
        genre: programme.genre,
        startMs,
        endMs,
        channel,
        programme,
        isLive: channel.genre === 'news' || (channel.genre === 'sport' && random.chance(0.4)),
        catchUpEndMs: channel.kind === 'television' ? endMs + CATCH_UP_MS : undefined,
      });
      startMs = endMs;
    }
    // Nothing that ends after 20:00 UTC, seven hours before the day does. An event that runs
    // across that hour is dropped whole.
    if (channel.number === CHILDRENS_CHANNEL) return events.filter(({ endMs }) => endMs <= dayEndMs - NIGHT_MS);
    return channel.number === LATE_CHANNEL ? this.endLate(events) : events;
  }

  /** With the film that is for adults. */
  private endLate(events: readonly GuideEvent[]): GuideEvent[] {
    const [film] = this.options.library.awkwardFilms.filter(({ rating }) => rating === '18');
    // The last event keeps its uid, its genre and its times, so findEvent still finds it. Without
    // such a film the day stays as it was planned.
    return events.map((event) =>
      film && event === events.at(-1) ? { ...event, title: film.title, programme: film } : event,
    );
  }

  /** The only programme of its day. */
  private planMatch(channel: Channel, day: number): GuideEvent {
    const startMs = day * DAY_MS + MATCH_START_MS;
    // 18:00 is the start of the tenth two-hour slot of the day. The match passes for a show, since
    // a programme can't be of the type Sport, but it keeps the uid of the match.
    const { title, genre, durationS, ...match } = this.options.fixtures.getMatchAt(startMs);
    return {
      type: Vrx8AssetType.EpgEvent,
      uid: uidOf(channel, startMs),
      title,
      genre,
      startMs,
      endMs: startMs + durationS * 1000,
      channel,
      programme: { ...match, type: Vrx8AssetType.Show, title, genre, durationS },
      isLive: true,
    };
  }

  private getRepertoire(channel: Channel): readonly Programme[] {
    const { films, shows, episodes } = this.options.library;
    const repertoire =
      this.repertoires.get(channel) ??
      (channel.showsFilms ? films : [...shows, ...episodes]).filter(
        ({ genre, durationS }) => genre === channel.genre && durationS * 1000 >= SLOT_STEP_MS,
      );
    this.repertoires.set(channel, repertoire);
    return repertoire;
  }
}

function uidOf({ uid }: Channel, startMs: number): string {
  return `${uid}-at-${startMs / MINUTE_MS}`;
}

function dayOf(timeMs: number): number {
  // 02:00 still belongs to the day before: it is one hour short of the start, and floor rounds
  // down.
  return Math.floor((timeMs - DAY_START_MS) / DAY_MS);
}
