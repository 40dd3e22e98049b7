import type { Fields } from '../../../core/lenient';
import { textOf } from '../../../core/lenient';
import { t } from '../../../i18n/i18n';
import type { SwimlaneLimits } from '../../../model/catalog/ContentFilter';
import type { TitleObject } from '../../../model/media/TitleObject';
import { airedTitleFromJson } from '../mappers/airedTitleMapper';
import { itemsOf } from '../mappers/itemsOf';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getWatchedRecommendations, WATCHED } from '../queries/recommendations';

interface Group {
  /** Of the film, or the genre, for which it is recommended. */
  readonly name: string;
  readonly titles: readonly TitleObject[];
}

/** The rows of a page that follow from what the viewer watches. Each has a group of its own, and its name for a title. */
export class WatchedRecommendations {
  private groups: readonly Group[] = [];
  /** Under way, by how many titles of a group they ask for. */
  private readonly requests = new Map<number | undefined, Promise<readonly Group[]>>();

  constructor(
    private readonly adapter: QuorinAdapter,
    private readonly kind: keyof typeof WATCHED,
  ) {}

  async getTitles({ index, requestedSwimlaneLimit, mediaLimit }: SwimlaneLimits = {}): Promise<TitleObject[]> {
    if (index === undefined) return [];
    // The rows of a page all ask at once, and most of them for the same.
    const request =
      this.requests.get(mediaLimit) ??
      this.fetch(requestedSwimlaneLimit, mediaLimit).finally(() => this.requests.delete(mediaLimit));
    this.requests.set(mediaLimit, request);
    this.groups = await request;
    return [...(this.groups[index]?.titles ?? [])];
  }

  /** Once the row has its titles. */
  getName(index: number): string {
    const name = this.groups[index]?.name;
    if (!name) return '';
    return this.kind === 'movies'
      ? t('recommendations.moreLikeThis.title', { movie: name })
      : t('recommendations.byGenre.title', { genre: name });
  }

  private async fetch(groupCount?: number, titleCount?: number): Promise<readonly Group[]> {
    const { relation, recommended } = WATCHED[this.kind];
    if (!this.adapter.capabilities.hasRelation('Root', relation)) return [];
    const answer = await this.adapter.requester.ask(getWatchedRecommendations(this.kind, groupCount, titleCount));
    return itemsOf(answer, 'Titles', 'Title').map((watched) => ({
      name: this.kind === 'movies' ? textOf(watched.Name) : lastGenreOf(watched),
      titles: itemsOf(watched, recommended, 'Title').map((title) => airedTitleFromJson(title, undefined, 'BestEvents')),
    }));
  }
}

function lastGenreOf(watched: Fields): string {
  const genres = itemsOf(watched, 'Genres', 'Genre');
  return textOf(genres[genres.length - 1]?.Value);
}
