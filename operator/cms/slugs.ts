/** By which menus and pages refer to each other. */
export const HOME_PAGE = 'zorvan-home-page';
export const LOGIN_PAGE = 'zorvan-login';
export const WELCOME_PAGE = 'welcome';
export const ON_DEMAND_PAGE = 'films-and-series';
export const DISCOVER_PAGE = 'discover';
export const SPORT_PAGE = 'sport';
export const ALL_FILMS_PAGE = 'every-film';
export const ALL_GENRES_PAGE = 'every-genre';

/**
 * Remote settings hand this slug to clients.
 */
export const FEEDBACK_PAGE = 'feedback';
export const FEEDBACK_REASONS_PAGE = 'feedback-reasons';

/**
 * Clients get it as their main menu only where the deployment composes pages, and an empty string
 * otherwise.
 */
export const MAIN_MENU = 'main-menu';
export const ON_DEMAND_MENU = 'vod-root';
export const GENRES_MENU = 'genres';

/**
 * These three are keys of one map, so they must stay distinct: a later duplicate would replace the
 * earlier page.
 */
export const PURCHASE_TERMS_PAGE = 'zorvan-purchase-terms';
export const OXXO_TERMS_PAGE = 'zorvan-oxxo-purchase-terms';
export const PURCHASE_MESSAGE_PAGE = 'zorvan-purchase-message';
