import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { LimitedMap } from '../../../core/LimitedMap';
import type { Fields } from '../../../core/lenient';
import { idOf, numberOf, recordsOf } from '../../../core/lenient';
import { HOUR_MS } from '../../../core/time';
import { command } from '../protocol/commands';
import type { CommandRequester } from '../transport/CommandRequester';

const MOST_KEPT = 1000;
const KEPT_MS = HOUR_MS;

interface Series {
  readonly id: string;
  readonly vendor: string;
}

/** This back office knows a series only by its episodes: a list has one that stands for it, which has its pictures too. */
export class SeriesLists {
  /** By the id of the series. */
  private readonly standIns = new LimitedMap<string, string>(MOST_KEPT);
  /** A page of details, its seasons and the next episode all ask for the same one. */
  private last?: { readonly id: string; readonly askedMs: number; readonly episodes: Promise<readonly Fields[]> };

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  /** Takes what a list has answered. */
  note({ vodMedia }: Fields): void {
    for (const { seriesID, id } of recordsOf(vodMedia)) if (seriesID) this.standIns.set(idOf(seriesID), idOf(id));
  }

  /** The id of the title that stands for it. */
  async getStandIn({ id, vendor }: Series): Promise<string> {
    const known = this.standIns.get(id);
    if (known) return known;
    const { vodMedia } = await this.commands.ask(command('vod_get_episode_list', id, vendor, 1));
    const [first] = recordsOf(vodMedia);
    if (!first) throw new MWError(MWErrorType.HttpNotFound, `The series ${id} has no episodes`);
    const standIn = idOf(first.id);
    this.standIns.set(id, standIn);
    return standIn;
  }

  /** Anew, in their order. */
  fetchEpisodes({ id, vendor }: Series): Promise<readonly Fields[]> {
    const episodes = this.commands
      .ask(command('vod_get_episode_list', id, vendor))
      .then(({ vodMedia }) => [...recordsOf(vodMedia)].sort(compareEpisodes));
    const last = { id, askedMs: Date.now(), episodes };
    this.last = last;
    episodes.catch(() => {
      if (this.last === last) this.last = undefined;
    });
    return episodes;
  }

  /** As they were answered last, if that was for this series and not long ago. */
  getEpisodes(series: Series): Promise<readonly Fields[]> {
    const { last } = this;
    const isFresh = last?.id === series.id && Date.now() - last.askedMs < KEPT_MS;
    return isFresh ? last.episodes : this.fetchEpisodes(series);
  }
}

function compareEpisodes(a: Fields, b: Fields): number {
  return numberOf(a.season) - numberOf(b.season) || numberOf(a.episodeNum) - numberOf(b.episodeNum);
}
