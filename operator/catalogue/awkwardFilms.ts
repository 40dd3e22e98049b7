/*
 * Gives the library four fixed films that are hard to show: without a picture, with a missing one,
 * with a very long title, and rated above what the demonstration profiles may see. They count
 * towards the library's number of films but stay out of its main list, so the filters that want
 * them add them by themselves.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { text } from '../language';
import type { Film } from './assets';

/** One of each kind that real catalogues hold and screens tend to forget. The same under every seed. */
export function awkwardFilms(year: number): Film[] {
  // Spread first in each film, so that a film can override it, as the last one does with its
  // rating of 18. The guide looks for that rating to end the day of its late channel.
  const common = { type: Vrx8AssetType.Movie, year, rating: '12', durationS: 96 * 60 } as const;
  return [
    {
      ...common,
      uid: 'film-no-picture',
      title: text('The Unphotographed Coast', 'החוף שלא צולם'),
      genre: 'drama',
      synopsis: text('A surveyor maps a shore where cameras fail.', 'מודדת ממפה חוף שבו מצלמות מפסיקות לפעול.'),
      pictureFault: 'none',
    },
    {
      ...common,
      uid: 'film-missing-picture',
      title: text('Lost Reel of Ambrel', 'הגלגל האבוד של אמברל'),
      genre: 'crime',
      synopsis: text('An archivist hunts a stolen film.', 'ארכיונאי יוצא בעקבות סרט שנגנב.'),
      pictureFault: 'missing',
    },
    {
      ...common,
      uid: 'film-long-title',
      title: text(
        'The Remarkably Long and Only Partly True Account of How the Entire Town of Marrowick Moved Three Miles Inland in a Single Night',
        'הסיפור הארוך להפליא והנכון רק בחלקו על האופן שבו העיירה מרוויק כולה עברה חמישה קילומטרים אל תוך היבשה בלילה אחד בלבד',
      ),
      genre: 'comedy',
      synopsis: text('They had their reasons.', 'היו להם סיבות.'),
    },
    {
      ...common,
      uid: 'film-above-rating-limit',
      title: text('No Mercy in Zerath', 'אין רחמים בזראת'),
      genre: 'drama',
      synopsis: text('A debt collector comes home to settle his own.', 'גובה חובות חוזר הביתה לסגור חשבון משלו.'),
      rating: '18',
    },
  ];
}
