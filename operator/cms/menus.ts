import type { FilterId } from '../catalogue/filters';
import { FICTION_GENRES } from '../catalogue/words/fiction';
import { GENRE_NAMES } from '../catalogue/words/genreNames';
import type { Language, Text } from '../language';
import { text } from '../language';
import { DISCOVER_PAGE, HOME_PAGE, SPORT_PAGE } from './pages';

interface MenuNode {
  readonly slug: string;
  readonly title: Text;
  readonly tags?: readonly string[];
  readonly action?: object;
  readonly items?: readonly MenuNode[];
}

const ON_DEMAND: MenuNode = {
  slug: 'vod-root',
  title: text('Films and series', 'סרטים וסדרות'),
  items: [
    category('new-films', text('New films', 'סרטים חדשים')),
    category('series', text('Series', 'סדרות')),
    ...FICTION_GENRES.map((genre) => category(`genre-${genre}`, GENRE_NAMES[genre])),
    category('all-films', text('All films', 'כל הסרטים')),
    { slug: SPORT_PAGE, title: GENRE_NAMES.sport, action: { dataType: 'PAGE', data: SPORT_PAGE } },
    { slug: DISCOVER_PAGE, title: text('Discover', 'לגלות'), action: { dataType: 'PAGE', data: DISCOVER_PAGE } },
  ],
};

export const MAIN_MENU = 'main-menu';

const MAIN: MenuNode = {
  slug: MAIN_MENU,
  title: text('Main menu', 'תפריט ראשי'),
  items: [
    { ...screen('home', text('Home', 'בית')), action: { dataType: 'PAGE', data: HOME_PAGE } },
    screen('zapper', text('Live TV', 'שידור חי')),
    screen('epg', text('Guide', 'לוח שידורים')),
    { ...screen('vod', ON_DEMAND.title), action: { dataType: 'CUSTOM', tags: [`menu-slug:${ON_DEMAND.slug}`] } },
    screen('search', text('Search', 'חיפוש')),
    screen('watchlist', text('Watch list', 'רשימת צפייה')),
    screen('settings', text('Settings', 'הגדרות')),
  ],
};

export function findMenuJson(slug: string, language: Language): object | undefined {
  const menu = [MAIN, ON_DEMAND].find((node) => node.slug === slug);
  return menu && nodeJson(menu, language);
}

function screen(name: string, title: Text): MenuNode {
  return { slug: name, title, tags: [`screen:${name}`] };
}

function category(filter: FilterId, title: Text): MenuNode {
  return { slug: filter, title, tags: ['menu-type:vod-menu'], action: { dataType: 'FILTERNG', data: filter } };
}

function nodeJson({ slug, title, tags = [], action, items = [] }: MenuNode, language: Language): object {
  return {
    slug,
    title: title[language],
    tags,
    images: [],
    actions: action ? [action] : [],
    items: items.map((item) => nodeJson(item, language)),
  };
}
