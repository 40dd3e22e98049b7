import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import type { Channel, GuideEvent, Programme } from '../../catalogue/assets';
import type { Catalogue } from '../../catalogue/Catalogue';
import { DAY_MS, HOUR_MS } from '../../catalogue/time';

/** At least as far as the guide reaches, either way. */
const REACH_MS = 21 * DAY_MS;

interface Listing {
  readonly hour: number;
  readonly events: readonly GuideEvent[];
  readonly byProgramme: ReadonlyMap<string, readonly GuideEvent[]>;
}

/** The guide by channel and by programme. Planning it takes a while, so it is kept for an hour. */
export class Airings {
  private readonly listings = new Map<Channel, Listing>();

  constructor(private readonly catalogue: Pick<Catalogue, 'allChannels' | 'guide'>) {}

  /** In the order of their beginnings. */
  ofChannel(channel: Channel, nowMs: number): readonly GuideEvent[] {
    return this.list(channel, nowMs).events;
  }

  /** The earliest first. */
  ofProgramme(programme: Programme, nowMs: number): readonly GuideEvent[] {
    const isFilm = programme.type === Vrx8AssetType.Movie;
    return this.catalogue.allChannels
      .filter(({ genre, showsFilms }) => genre === programme.genre && showsFilms === isFilm)
      .flatMap((channel) => this.list(channel, nowMs).byProgramme.get(programme.uid) ?? [])
      .sort((a, b) => a.startMs - b.startMs);
  }

  private list(channel: Channel, nowMs: number): Listing {
    const hour = Math.floor(nowMs / HOUR_MS);
    const known = this.listings.get(channel);
    if (known?.hour === hour) return known;
    const events = this.catalogue.guide.getEvents(channel, nowMs - REACH_MS, nowMs + REACH_MS);
    const byProgramme = new Map<string, GuideEvent[]>();
    for (const event of events) {
      const { uid } = event.programme;
      byProgramme.set(uid, [...(byProgramme.get(uid) ?? []), event]);
    }
    const listing = { hour, events, byProgramme };
    this.listings.set(channel, listing);
    return listing;
  }
}
