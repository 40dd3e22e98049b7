/*
 * Makes up a timetable of matches from the seed and the time alone. Time since the epoch is cut
 * into two-hour slots, and the number of a slot decides its match, its uid and its start, so
 * nothing is stored and a uid is enough to make the same match again. The lists pick slot numbers
 * around the current one, and live events wrap the match of their slot. Shoot-outs run on a second
 * count, of five-minute slots.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Clock } from '../clock';
import { text } from '../language';
import { Random } from '../random';
import type { LiveEvent, Match } from './assets';
import { DAY_MS, HOUR_MS, MINUTE_MS } from './time';
import { joinTexts, Writer } from './Writer';
import { FORMATS } from './words/factual';
import { PLACES } from './words/names';
import { phrases } from './words/phrases';

const SLOT_MS = 2 * HOUR_MS;
const SHOOT_OUT_MS = 5 * MINUTE_MS;
const SLOTS_A_DAY = DAY_MS / SLOT_MS;
const LISTED_COUNT = 30;
const FEATURED_EVERY = 4;
/**
 * Shares no factor with the twelve slots of a day, so that the season moves through the hours:
 * slot 0 is followed by slot 31, which is seven slots later in its day.
 */
const SEASON_EVERY = 31;
const SPORTS = phrases(`
  Football | כדורגל
  Basketball | כדורסל
  Handball | כדוריד
  Volleyball | כדורעף
`);
/** Some matches name none. */
const TEAM_TYPES = ['Women', 'Men', undefined];
const COMPETITIONS = phrases(`
  {surname} Cup | גביע {surname}
  Coastal League | ליגת החוף
`);

const FIXTURE_UID = /^(?<kind>match|live-event|shoot-out)-(?<slot>\d{1,7})$/;

/** One match follows the other, so that one is always live. Afterwards each can be had on demand. */
export class Fixtures {
  constructor(private readonly options: { seed: string; clock: Clock }) {}

  /** The running one first. */
  getLiveEvents(): LiveEvent[] {
    return Array.from({ length: LISTED_COUNT }, (_, ahead) => this.liveEventAt(this.currentSlot + ahead));
  }

  /** The latest first. */
  getReplays(): Match[] {
    return Array.from({ length: LISTED_COUNT }, (_, back) => this.matchAt(this.currentSlot - 1 - back));
  }

  /** The earliest first, from the matches of today that are over. */
  getMatches(): Match[] {
    // Index 0 is twelve slots back, index 11 has just ended, index 12 is running and index 29 is
    // seventeen slots ahead.
    const slots = Array.from({ length: LISTED_COUNT }, (_, index) => this.currentSlot + index - SLOTS_A_DAY);
    return slots.map((slot) => this.matchAt(slot));
  }

  /** Of today and a year ahead, with the matches of today that are over. */
  getSeason(): (Match | LiveEvent)[] {
    // 366 × 12 / 31 is about 141.7, which Array.from cuts to 141 entries.
    const count = (366 * SLOTS_A_DAY) / SEASON_EVERY;
    const ahead = Array.from({ length: count }, (_, index) =>
      this.liveEventAt(this.currentSlot + index * SEASON_EVERY),
    );
    return [...this.getReplays().slice(0, SLOTS_A_DAY), ...ahead];
  }

  /** Over within five minutes. */
  getShootOut(): LiveEvent {
    return this.shootOutAt(Math.floor(this.options.clock.nowMs() / SHOOT_OUT_MS));
  }

  getMatchAt(timeMs: number): Match {
    return this.matchAt(Math.floor(timeMs / SLOT_MS));
  }

  /**
   * Takes slot numbers outside the lists too. A uid that doesn't fit the pattern has no groups and
   * gives undefined.
   */
  find(uid: string): Match | LiveEvent | undefined {
    const { kind, slot } = FIXTURE_UID.exec(uid)?.groups ?? {};
    if (!kind) return undefined;
    if (kind === 'shoot-out') return this.shootOutAt(Number(slot));
    return kind === 'match' ? this.matchAt(Number(slot)) : this.liveEventAt(Number(slot));
  }

  private get currentSlot(): number {
    return Math.floor(this.options.clock.nowMs() / SLOT_MS);
  }

  private liveEventAt(slot: number): LiveEvent {
    const match = this.matchAt(slot);
    const { title, genre, startMs } = match;
    const uid = `live-event-${slot}`;
    return { type: Vrx8AssetType.LiveEvent, uid, title, genre, startMs, endMs: startMs + SLOT_MS, match };
  }

  private shootOutAt(slot: number): LiveEvent {
    const startMs = slot * SHOOT_OUT_MS;
    const uid = `shoot-out-${slot}`;
    const title = text('Penalty shoot-out', 'קרב פנדלים');
    // Keeps the genre and the match of the two-hour slot it falls in: shoot-out 25 starts at
    // minute 125, so it belongs to slot 1.
    return { ...this.liveEventAt(Math.floor(startMs / SLOT_MS)), uid, title, startMs, endMs: startMs + SHOOT_OUT_MS };
  }

  private matchAt(slot: number): Match {
    // The slot is part of the seed, so a match doesn't depend on which were made before it. The
    // order of the draws below is part of the result: moving one changes the matches.
    const random = new Random(`${this.options.seed} match ${slot}`);
    const writer = new Writer(random);
    const home = random.pick(PLACES);
    const teams = [home, random.pick(PLACES.filter((place) => place !== home))];
    return {
      type: Vrx8AssetType.Sport,
      uid: `match-${slot}`,
      title: joinTexts(teams, ' – '),
      genre: 'sport',
      synopsis: writer.writeOneOf(FORMATS.sport.blurbs),
      rating: 'All',
      durationS: SLOT_MS / 1000,
      sportName: random.pick(SPORTS),
      competition: writer.writeOneOf(COMPETITIONS),
      stadium: text(`${home.en} Park`, `אצטדיון ${home.he}`),
      isFeatured: slot % FEATURED_EVERY === 0,
      teamType: TEAM_TYPES[slot % TEAM_TYPES.length],
      teams,
      startMs: slot * SLOT_MS,
    };
  }
}
