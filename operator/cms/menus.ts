import type { FilterId } from '../catalogue/filters';
import { VENDOR } from '../catalogue/folders';
import { FICTION_GENRES } from '../catalogue/words/fiction';
import { GENRE_NAMES } from '../catalogue/words/genreNames';
import type { BackOfficeName, Deployment } from '../deployment';
import type { Genre } from '../genre';
import type { Language, Text } from '../language';
import { text } from '../language';
import type { PictureKind } from '../pictures/pictureSource';
import { ORIGINAL_SIZES, pictureSourceUrl } from '../pictures/pictureSource';
import {
  ALL_FILMS_PAGE,
  ALL_GENRES_PAGE,
  DISCOVER_PAGE,
  GENRES_MENU,
  HOME_PAGE,
  MAIN_MENU,
  ON_DEMAND_MENU,
  ON_DEMAND_PAGE,
  SPORT_PAGE,
} from './slugs';

export interface MenuNode {
  readonly slug: string;
  readonly title: Text;
  readonly tags?: readonly string[];
  readonly action?: { readonly dataType: string; readonly data?: string; readonly [detail: string]: unknown };
  /** Decides what its pictures show. */
  readonly genre?: Genre;
  /** Clients lay a picture of it behind its content, or else the colours of its tags. */
  readonly hasNoBackdrop?: boolean;
  readonly items?: readonly MenuNode[];
  /** Left out where nothing is for sale. */
  readonly isOfShop?: boolean;
  /** The back offices that have nothing to put there. */
  readonly missingAt?: readonly BackOfficeName[];
}

const DOCUMENTARIES: MenuNode = {
  ...category('factual', text('Documentaries', 'סרטים תיעודיים'), 'nature'),
  tags: ['background-gradient-primary-color:#14514A', 'background-gradient-secondary-color:#06110F'],
  hasNoBackdrop: true,
  items: (['nature', 'travel', 'history', 'food'] as const).map((genre) =>
    category(`genre-${genre}`, GENRE_NAMES[genre], genre),
  ),
};

const ADULTS_ONLY: MenuNode = {
  ...category('after-midnight', text('After midnight', 'אחרי חצות'), 'thriller'),
  tags: ['isAdult:true', 'background-color:#1F0A14'],
};

const GENRES: MenuNode = {
  slug: GENRES_MENU,
  title: text('Genres', 'סוגות'),
  action: pageAction(ALL_GENRES_PAGE),
  genre: 'drama',
  items: FICTION_GENRES.map((genre) => category(`genre-${genre}`, GENRE_NAMES[genre], genre)),
};

export const ON_DEMAND: MenuNode = {
  slug: ON_DEMAND_MENU,
  title: text('Films and series', 'סרטים וסדרות'),
  // Without it, phones and tablets have one button for all of them.
  tags: ['show-subcategories-as-a-list'],
  action: pageAction(ON_DEMAND_PAGE),
  items: [
    category('new-films', text('New films', 'סרטים חדשים'), 'action'),
    category('series', text('Series', 'סדרות'), 'crime'),
    { ...category('films-for-sale', text('To rent or buy', 'להשכרה ולרכישה'), 'comedy'), isOfShop: true },
    GENRES,
    { slug: 'all-films', title: text('All films', 'כל הסרטים'), action: pageAction(ALL_FILMS_PAGE), genre: 'thriller' },
    {
      slug: SPORT_PAGE,
      title: GENRE_NAMES.sport,
      action: pageAction(SPORT_PAGE),
      genre: 'sport',
      missingAt: ['Pellagon'],
    },
    { slug: DISCOVER_PAGE, title: text('Discover', 'לגלות'), action: pageAction(DISCOVER_PAGE), genre: 'travel' },
    {
      slug: 'studio',
      title: text('From the studio', 'מהאולפן'),
      tags: ['menu-type:vod-menu'],
      action: folderAction(VENDOR, 'genres'),
      genre: 'fantasy',
      missingAt: ['Vrx7'],
    },
    // Of a vendor to whose folders nobody has subscribed, so that clients leave it out.
    {
      slug: 'attic',
      title: text('From the attic', 'מעליית הגג'),
      action: folderAction('attic', 'all-films'),
      genre: 'comedy',
      missingAt: ['Vrx8', 'Vrx7'],
    },
    category('film-of-the-week', text('Film of the week', 'סרט השבוע'), 'romance'),
    category('coming-soon', text('Coming soon', 'בקרוב'), 'scienceFiction'),
    DOCUMENTARIES,
    ADULTS_ONLY,
  ],
};

const HOME: MenuNode = { ...screen('home', text('Home', 'בית')), action: pageAction(HOME_PAGE) };
const TELEVISION = screen('zapper', text('Live TV', 'שידור חי'));
const GUIDE = screen('epg', text('Guide', 'לוח שידורים'));
const FILMS: MenuNode = {
  ...screen('vod', ON_DEMAND.title),
  action: { dataType: 'CUSTOM', tags: [`menu-slug:${ON_DEMAND_MENU}`] },
};
const SEARCH = screen('search', text('Search', 'חיפוש'));
/** Clients leave it out on big screens. */
const REELS: MenuNode = {
  ...screen('reel', text('Reels', 'רילס')),
  slug: 'reels',
  action: { dataType: 'FILTERNG', data: 'reels' },
  missingAt: ['Vrx7', 'Pellagon'],
};
const SETTINGS = screen('settings', text('Settings', 'הגדרות'));

const MAIN: MenuNode = {
  slug: MAIN_MENU,
  title: text('Main menu', 'תפריט ראשי'),
  items: [
    HOME,
    TELEVISION,
    GUIDE,
    FILMS,
    SEARCH,
    // For back offices that record; the application leaves it out for the others.
    screen('pvr', text('Recordings', 'הקלטות')),
    screen('watchlist', text('Watch list', 'רשימת צפייה')),
    REELS,
    // For back offices with packages on the bill; the application leaves it out for the others.
    { ...screen('products', text('Packages', 'חבילות')), isOfShop: true },
    { ...screen('voucher-redemption', text('Voucher', 'שובר')), isOfShop: true },
    // Clients show it to guests only.
    screen('login', text('Sign in', 'כניסה')),
    SETTINGS,
  ],
};

/** Entries that lead to a category, and to a page, without a menu between. */
const FAMILY_FILMS: MenuNode = {
  ...screen('vod', GENRE_NAMES.family),
  slug: 'family-films',
  action: { dataType: 'FILTERNG', data: 'genre-family' },
};
const EVERY_FILM: MenuNode = {
  ...screen('vod', text('Films', 'סרטים')),
  slug: 'films',
  action: pageAction(ALL_FILMS_PAGE),
};

/** A second home screen, with a page of its own. */
const SPORT: MenuNode = { ...screen('home', GENRE_NAMES.sport), slug: 'sport', action: pageAction(SPORT_PAGE) };

/** As other operators compose theirs. A client is led to one by its setting `UI.MainMenuSlug`. */
const OTHER_MENUS: readonly MenuNode[] = [
  otherMenu('television-first', TELEVISION, GUIDE, FILMS, HOME, atTop(SEARCH), atTop(FAMILY_FILMS), atTop(SETTINGS)),
  otherMenu(
    'without-home',
    EVERY_FILM,
    FAMILY_FILMS,
    GUIDE,
    { ...GUIDE, slug: 'today', title: text('Today', 'היום') },
    TELEVISION,
    atTop(SETTINGS),
  ),
  otherMenu('television-alone', TELEVISION, GUIDE),
  otherMenu('reels-first', REELS, HOME, SPORT, FILMS),
];

const MENUS: ReadonlyMap<string, MenuNode> = new Map(
  [...OTHER_MENUS, ...[MAIN, ON_DEMAND].flatMap(listWithItems)].map((node) => [node.slug, node]),
);

function otherMenu(slug: string, ...items: MenuNode[]): MenuNode {
  return { slug, title: MAIN.title, items };
}

function atTop(item: MenuNode): MenuNode {
  return { ...item, tags: [...(item.tags ?? []), 'position:top'] };
}

function listWithItems(node: MenuNode): MenuNode[] {
  return [node, ...(node.items ?? []).flatMap(listWithItems)];
}

export function findMenuJson(slug: string, language: Language, deployment: Deployment): object | undefined {
  const menu = MENUS.get(slug);
  return menu && nodeJson(menu, language, deployment);
}

function screen(name: string, title: Text): MenuNode {
  return { slug: name, title, tags: [`screen:${name}`] };
}

function category(filter: FilterId, title: Text, genre: Genre): MenuNode {
  return { slug: filter, title, genre, action: { dataType: 'FILTERNG', data: filter } };
}

function pageAction(slug: string): MenuNode['action'] {
  return { dataType: 'PAGE', data: slug };
}

function folderAction(mv: string, mf: string): MenuNode['action'] {
  return { dataType: 'dynamicmenu', dataSource: { references: [{ mv, mf }] } };
}

/** What leads to the same category at each back office. */
const CATEGORY_ACTIONS: Readonly<Record<BackOfficeName, (id: string) => MenuNode['action']>> = {
  Vrx8: (data) => ({ dataType: 'FILTERNG', data }),
  Vrx7: (id) => ({ dataType: 'VARNEL_NODE', data: JSON.stringify({ id }) }),
  Pellagon: (id) => folderAction(VENDOR, id),
};

/** An editor has begun it, and left it for later. */
const UNFINISHED = { slug: 'new-entry', title: null };

function nodeJson(node: MenuNode, language: Language, deployment: Deployment) {
  const { slug, title, tags = [], action, genre, hasNoBackdrop, items = [] } = node;
  const { origin, paymentMethods, backOffice } = deployment;
  const offered = items.filter(
    ({ isOfShop, missingAt = [] }) => (paymentMethods.length > 0 || !isOfShop) && !missingAt.includes(backOffice),
  );
  const image = (type: string, kind: PictureKind, genre: Genre) => ({
    type,
    url: pictureSourceUrl(origin, { kind, genre, seed: slug }),
    ...ORIGINAL_SIZES[kind],
  });
  return {
    slug,
    title: title[language],
    tags,
    images: genre
      ? [
          image('logo', 'square', genre),
          image('logo', 'card', genre),
          ...(hasNoBackdrop ? [] : [image('background-horizontal', 'backdrop', genre)]),
        ]
      : [],
    actions: action ? [action.dataType === 'FILTERNG' ? CATEGORY_ACTIONS[backOffice](`${action.data}`) : action] : [],
    items: [
      ...(node === ON_DEMAND ? [UNFINISHED] : []),
      ...offered.map((item): object => nodeJson(item, language, deployment)),
    ],
  };
}
