/*
 * Makes a film of 6000 seconds that is unlocked and not begun unless the options say otherwise,
 * with its name as both constructor arguments.
 */
import { TitleObject } from '../../model/media/TitleObject';

export const SAMPLE_FILM_SECONDS = 6000;

export function sampleFilm(name: string, { bookmark = 0, isLocked = false } = {}): TitleObject {
  const film = new TitleObject(name, name);
  // Without a profile everything would be locked.
  Object.assign(film, { bookmark, isBlocked: () => isLocked });
  Object.assign(film.metadata, { title: name, duration: SAMPLE_FILM_SECONDS, productionYear: '2019' });
  return film;
}
