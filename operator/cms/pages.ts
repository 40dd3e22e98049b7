import type { ComponentType } from '../../src/cms/componentTypes';
import { unique } from '../../src/core/lists';
import type { SpecialFilter } from '../../src/model/catalog/ContentFilter';
import type { FilterId } from '../catalogue/filters';
import { LIVE_FILTERS } from '../catalogue/filters';
import { VENDOR } from '../catalogue/folders';
import type { Deployment } from '../deployment';
import type { Language, Text } from '../language';
import { text } from '../language';
import type { PictureSubject } from '../pictures/pictureSource';
import { ORIGINAL_SIZES, pictureSourceUrl } from '../pictures/pictureSource';
import {
  ALL_FILMS_PAGE,
  ALL_GENRES_PAGE,
  DISCOVER_PAGE,
  GENRES_MENU,
  HOME_PAGE,
  ON_DEMAND_MENU,
  ON_DEMAND_PAGE,
  SPORT_PAGE,
} from './slugs';

type Source =
  /** Filters of the catalogue search. */
  | readonly FilterId[]
  /** A list that the client puts together itself. */
  | `${SpecialFilter}`
  | { readonly menu: string }
  | { readonly vendor: string; readonly folder: string };

export interface PageComponent {
  readonly type?: `${ComponentType}`;
  readonly title?: Text;
  readonly source?: Source;
  readonly hasPosters?: boolean;
  readonly itemsLimit?: number;
  /** For rows that go stale with the clock. */
  readonly refreshMinutes?: number;
  /** Stands before the first item. */
  readonly leadingPicture?: { readonly subject: Omit<PictureSubject, 'kind' | 'title'>; readonly title: Text };
  /** Left out where nothing is for sale. */
  readonly isOfShop?: boolean;
  /** What only this type has. */
  readonly settings?: Readonly<Record<string, unknown>>;
}

const NEW_FILMS: PageComponent = { title: text('New films', 'סרטים חדשים'), source: ['new-films'], hasPosters: true };
/** A press shows the channel at once, and tells nothing about it. */
const PLAYED_AT_ONCE = { directPlayback: true };

const ON_NOW: PageComponent = { title: text('On now', 'משודר עכשיו'), source: 'OnNow', refreshMinutes: 5 };
const SPORT_ON_TV: PageComponent = { title: text('Sport', 'ספורט'), source: ['sport-on-tv'], refreshMinutes: 15 };
const LIVE_EVENTS: PageComponent = {
  title: text('Live and coming up', 'עכשיו ובקרוב'),
  source: ['live-events'],
  type: 'swimlane-live-events',
};

/** Its previews are trailers and live channels. */
const HERO_BANNER: PageComponent = {
  type: 'hero-banner',
  source: ['highlights'],
  settings: { autoNextItemPlaybackTimeout: 30 },
};

/** Tells about the focused item of the rows. */
const DYNAMIC_BANNER: PageComponent = { type: 'dynamic-banner' };
const STILL_BANNER: PageComponent = { ...DYNAMIC_BANNER, settings: { enabledVideoPlayback: false } };

export const PAGES = new Map<string, { title: Text; components: readonly PageComponent[] }>([
  [
    HOME_PAGE,
    {
      title: text('Home', 'בית'),
      components: [
        {
          title: text('Live channels', 'ערוצים בשידור חי'),
          source: ['live-channels'],
          itemsLimit: 50,
          settings: PLAYED_AT_ONCE,
        },
        { title: text('Continue watching', 'המשך צפייה'), source: 'ContinueWatching' },
        { ...NEW_FILMS, itemsLimit: 60 },
        {
          title: text('To rent or buy', 'להשכרה ולרכישה'),
          source: ['films-for-sale'],
          hasPosters: true,
          isOfShop: true,
        },
        { title: text('Yours to watch', 'השכרתי ורכשתי'), source: 'BoughtAndRentedAssets', isOfShop: true },
        { title: text('Watch list', 'רשימת צפייה'), source: 'Watchlist' },
        { title: text('Series', 'סדרות'), source: ['series'] },
        { title: text('Favourite channels', 'ערוצים מועדפים'), source: 'FavoriteChannels', settings: PLAYED_AT_ONCE },
        {
          title: text('Recently watched channels', 'ערוצים שנצפו לאחרונה'),
          source: 'RecentlyWatchedChannels',
          settings: PLAYED_AT_ONCE,
        },
        SPORT_ON_TV,
        { title: text('For the whole family', 'לכל המשפחה'), source: ['genre-animation'], hasPosters: true },
        ON_NOW,
        { title: text('Edge of your seat', 'על קצה הכיסא'), source: ['genre-thriller'] },
        { title: text('Comedies', 'קומדיות'), source: ['genre-comedy'], hasPosters: true },
        { title: text('The real world', 'העולם האמיתי'), source: ['factual'] },
      ],
    },
  ],
  [
    ON_DEMAND_PAGE,
    {
      title: text('Films and series', 'סרטים וסדרות'),
      components: [
        {
          type: 'hotspot',
          title: text('This month', 'החודש'),
          source: ['highlights'],
          settings: { bannerRotation: '8' },
        },
        { ...NEW_FILMS, itemsLimit: 20 },
        { title: text('Series', 'סדרות'), source: ['series'] },
        { type: 'swimlane-menu', title: text('By genre', 'לפי סוגה'), source: { menu: GENRES_MENU } },
        { title: text('The real world', 'העולם האמיתי'), source: ['factual'], itemsLimit: 20 },
      ],
    },
  ],
  [
    SPORT_PAGE,
    {
      title: text('Sport', 'ספורט'),
      components: [LIVE_EVENTS, SPORT_ON_TV, { title: text('Replays', 'שידורים חוזרים'), source: ['match-replays'] }],
    },
  ],
  [
    DISCOVER_PAGE,
    {
      title: text('Discover', 'לגלות'),
      components: [
        HERO_BANNER,
        DYNAMIC_BANNER,
        { type: 'swimlane-extended', title: text('Worth a closer look', 'שווה מבט נוסף'), source: ['factual'] },
        { type: 'swimlane-menu', title: text('By genre', 'לפי סוגה'), source: { menu: GENRES_MENU } },
        {
          type: 'swimlane-channels',
          title: text('What the channels show', 'מה בערוצים'),
          source: ['live-channels'],
          itemsLimit: 20,
        },
        { title: text('One of each', 'אחד מכל סוג'), source: ['one-of-each'], settings: { showEpisodeTitle: true } },
        {
          type: 'swimlane-highlighted-banner',
          title: text('At the table', 'סביב השולחן'),
          source: ['genre-food', 'highlights'],
          itemsLimit: 24,
          leadingPicture: { subject: { seed: 'table', genre: 'food' }, title: text('At the table', 'סביב השולחן') },
          settings: { showName: true },
        },
        { type: 'swimlane-sports', title: text('Fixtures', 'לוח המשחקים'), source: ['fixtures'] },
        LIVE_EVENTS,
        {
          type: 'swimlane-menu',
          title: text('Categories', 'קטגוריות'),
          source: { menu: ON_DEMAND_MENU },
          settings: { tileShape: 'rectangle' },
        },
        {
          title: text('All of the studio', 'כל תכני האולפן'),
          source: { vendor: 'studio', folder: 'genres' },
          itemsLimit: 30,
        },
        {
          title: text('Film of the week', 'סרט השבוע'),
          source: ['film-of-the-week'],
          settings: { directPlayback: true },
        },
        { title: text('Coming soon', 'בקרוב'), source: ['coming-soon'] },
        { title: text('First looks', 'הצצה ראשונה'), source: ['reels', 'highlights'], type: 'swimlane-reels' },
        { title: text('Free channels', 'ערוצים בחינם'), source: ['free-channels'] },
        { title: text('Radio', 'רדיו'), source: ['radio-channels'] },
      ],
    },
  ],
  [
    ALL_FILMS_PAGE,
    {
      title: text('All films', 'כל הסרטים'),
      components: [{ type: 'grid', source: ['all-films'], hasPosters: true, itemsLimit: 0 }],
    },
  ],
  [
    ALL_GENRES_PAGE,
    {
      title: text('Genres', 'סוגות'),
      components: [{ type: 'grid-menu', source: { menu: GENRES_MENU }, settings: { tileShape: 'rectangle' } }],
    },
  ],
]);

interface PageRequest {
  readonly language: Language;
  readonly deployment: Pick<
    Deployment,
    'origin' | 'hasHeroBannerAtHome' | 'hasDynamicBannerAtHome' | 'paymentMethods' | 'backOffice'
  >;
}

export function findPageJson(slug: string, { language, deployment }: PageRequest): object | undefined {
  const page = PAGES.get(slug);
  if (!page) return undefined;
  const isSelling = deployment.paymentMethods.length > 0;
  const offered = page.components.filter(({ isOfShop }) => isSelling || !isOfShop);
  const { backOffice } = deployment;
  const rows = backOffice === 'Pellagon' ? fitIntoFolders(offered) : offered;
  const components = slug === HOME_PAGE ? [...chooseHomeBanners(deployment), ...rows] : rows;
  return {
    slug,
    title: page.title[language],
    components: components.map((component) => componentJson(component, language, deployment)),
  };
}

function chooseHomeBanners({
  hasHeroBannerAtHome,
  hasDynamicBannerAtHome,
}: PageRequest['deployment']): PageComponent[] {
  if (hasDynamicBannerAtHome) return hasHeroBannerAtHome ? [HERO_BANNER, DYNAMIC_BANNER] : [DYNAMIC_BANNER];
  return [hasHeroBannerAtHome ? HERO_BANNER : STILL_BANNER];
}

/** Pellagon's rows show folders, which hold films and series only. One row tells what is on. */
function fitIntoFolders(components: readonly PageComponent[]): PageComponent[] {
  const isLive = ({ source }: PageComponent) => LIVE_FILTERS.some((filter) => source?.toString() === filter);
  return unique(components.map((component) => (isLive(component) ? ON_NOW : component)));
}

function componentJson(component: PageComponent, language: Language, deployment: PageRequest['deployment']): object {
  const { title, type, source, hasPosters, refreshMinutes, leadingPicture, settings } = component;
  // An editor who wants all entries of a menu leaves the field empty.
  const { itemsLimit = source && isMenu(source) ? '' : 40 } = component;
  return {
    placeholder: 'main',
    type: type ?? 'swimlane',
    title: title?.[language],
    data: {
      orientation: hasPosters ? 'vertical' : 'horizontal',
      itemsLimit,
      autoRefreshTimeInMinutes: refreshMinutes,
      images: leadingPicture && [leadingImageJson(leadingPicture, language, deployment.origin)],
      ...settings,
    },
    dataSource: {
      ...dataSourceJson(source, deployment.backOffice === 'Pellagon'),
      settings: { isPersonalized: false, cacheTimeInMinutes: refreshMinutes ? 0 : 30 },
    },
  };
}

function isMenu(source: Source): source is { readonly menu: string } {
  return typeof source === 'object' && 'menu' in source;
}

function dataSourceJson(source: Source | undefined, hasFolders: boolean): object {
  if (!source) return { type: 'none' };
  if (typeof source === 'string') return { type: 'specialFilter', references: [source] };
  if (isMenu(source)) return { type: 'menu', references: [source.menu] };
  if ('folder' in source) return { type: 'mediaFolders', references: [{ mv: source.vendor, mf: source.folder }] };
  if (hasFolders) return { type: 'mediaFolders', references: source.map((mf) => ({ mv: VENDOR, mf })) };
  return { type: 'filters', references: source };
}

function leadingImageJson(
  { subject, title }: NonNullable<PageComponent['leadingPicture']>,
  language: Language,
  origin: string,
): object {
  const url = pictureSourceUrl(origin, { ...subject, kind: 'poster', title: title[language] });
  return { type: 'leading-image', url, ...ORIGINAL_SIZES.poster };
}
