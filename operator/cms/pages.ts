import type { SpecialFilter } from '../../src/model/catalog/ContentFilter';
import type { FilterId } from '../catalogue/filters';
import type { Language, Text } from '../language';
import { text } from '../language';

export const HOME_PAGE = 'zorvan-home-page';
export const SPORT_PAGE = 'sport';
export const DISCOVER_PAGE = 'discover';

interface Row {
  readonly title: Text;
  /** Filters of the catalogue search, or the name of a list that the client puts together itself. */
  readonly source: readonly FilterId[] | `${SpecialFilter}`;
  readonly type?: 'swimlane-live-events' | 'swimlane-reels';
  readonly hasPosters?: boolean;
  readonly itemsLimit?: number;
  /** For rows that go stale with the clock. */
  readonly refreshMinutes?: number;
}

const SPORT_ON_TV: Row = { title: text('Sport', 'ספורט'), source: ['sport-on-tv'], refreshMinutes: 15 };

const PAGES = new Map<string, { title: Text; rows: readonly Row[] }>([
  [
    HOME_PAGE,
    {
      title: text('Home', 'בית'),
      rows: [
        { title: text('Live channels', 'ערוצים בשידור חי'), source: ['live-channels'], itemsLimit: 50 },
        { title: text('Continue watching', 'המשך צפייה'), source: 'ContinueWatching' },
        { title: text('New films', 'סרטים חדשים'), source: ['new-films'], hasPosters: true, itemsLimit: 60 },
        { title: text('My list', 'הרשימה שלי'), source: 'Watchlist' },
        { title: text('Series', 'סדרות'), source: ['series'] },
        { title: text('Favourite channels', 'ערוצים מועדפים'), source: 'FavoriteChannels' },
        { title: text('Recently watched channels', 'ערוצים שנצפו לאחרונה'), source: 'RecentlyWatchedChannels' },
        SPORT_ON_TV,
        { title: text('For the whole family', 'לכל המשפחה'), source: ['genre-animation'], hasPosters: true },
        { title: text('On now', 'משודר עכשיו'), source: 'OnNow', refreshMinutes: 5 },
        { title: text('Edge of your seat', 'על קצה הכיסא'), source: ['genre-thriller'] },
        { title: text('Comedies', 'קומדיות'), source: ['genre-comedy'], hasPosters: true },
        { title: text('The real world', 'העולם האמיתי'), source: ['factual'] },
      ],
    },
  ],
  [
    SPORT_PAGE,
    {
      title: SPORT_ON_TV.title,
      rows: [
        { title: text('Live and coming up', 'עכשיו ובקרוב'), source: ['live-events'], type: 'swimlane-live-events' },
        SPORT_ON_TV,
        { title: text('Replays', 'שידורים חוזרים'), source: ['match-replays'] },
      ],
    },
  ],
  [
    DISCOVER_PAGE,
    {
      title: text('Discover', 'לגלות'),
      rows: [
        { title: text('First looks', 'הצצה ראשונה'), source: ['reels'], type: 'swimlane-reels' },
        { title: text('Free channels', 'ערוצים בחינם'), source: ['free-channels'] },
        { title: text('Radio', 'רדיו'), source: ['radio-channels'] },
      ],
    },
  ],
]);

export function findPageJson(slug: string, language: Language): object | undefined {
  const page = PAGES.get(slug);
  return page && { slug, title: page.title[language], components: page.rows.map((row) => rowJson(row, language)) };
}

function rowJson({ title, source, type, hasPosters, itemsLimit = 40, refreshMinutes }: Row, language: Language) {
  return {
    placeholder: 'main',
    type: type ?? 'swimlane',
    title: title[language],
    data: { orientation: hasPosters ? 'vertical' : 'horizontal', itemsLimit, autoRefreshTimeInMinutes: refreshMinutes },
    dataSource: {
      ...(typeof source === 'string'
        ? { type: 'specialFilter', references: [source] }
        : { type: 'filters', references: source }),
      settings: { isPersonalized: false, cacheTimeInMinutes: refreshMinutes ? 0 : 30 },
    },
  };
}
