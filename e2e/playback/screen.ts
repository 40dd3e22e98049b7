import { test as journey } from '../journey';
import { Watcher } from './Watcher';

export const FILM = { row: 'New films', testId: 'tile_one_minute_of_quiet' };
export const PROTECTED_FILM = { row: 'New films', testId: 'tile_under_lock_and_key' };
export const FILM_WITH_ADS = { row: 'New films', testId: 'tile_a_word_from_our_sponsors' };
export const SERIES = { row: 'Series', testId: 'tile_briefly' };

export const test = journey.extend<{ watcher: Watcher }>({
  watcher: ({ page, viewer }, use) => use(new Watcher(page, viewer)),
});
