/*
 * Lists eleven fixed films that are known by their uids. The library takes them in only where the
 * operator sells something, and keeps them apart from its invented films, so the guide doesn't air
 * them and the filter of all films has to add them. Their uids are made of words, which can't
 * clash with the plain numbers of the invented films.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Genre } from '../genre';
import type { Text } from '../language';
import { text } from '../language';
import type { Film } from './assets';
import { PARTNER } from './assets';

/** One film for each way of selling one: `shop/products.ts` has the prices. The same under every seed. */
export function filmsForSale(year: number): Film[] {
  // What the films have in common: 98 minutes, which is 5,880 seconds, and a rating of 7, under
  // the demonstration profiles' limit of 16.
  const film = (uid: string, genre: Genre, title: Text, synopsis: Text): Film => ({
    type: Vrx8AssetType.Movie,
    uid,
    genre,
    title,
    synopsis,
    year,
    rating: '7',
    durationS: 98 * 60,
  });
  // Other code goes by these uids: the filter three-gates takes each film whose uid starts with
  // film-in-package, so another with that start would join the three. The film to buy is spread
  // into a new object to add its partner, which the helper has no parameter for.
  return [
    film(
      'film-to-rent',
      'drama',
      text('The Borrowed Summer', 'קיץ בהשאלה'),
      text('A house by the sea has to be given back on Sunday.', 'בית ליד הים צריך לחזור לבעליו ביום ראשון.'),
    ),
    {
      ...film(
        'film-to-buy',
        'romance',
        text('Yours to Keep', 'שלך לתמיד'),
        text('A jeweller is asked to buy back her best ring.', 'צורפת מתבקשת לקנות בחזרה את הטבעת היפה ביותר שלה.'),
      ),
      partner: PARTNER,
    },
    film(
      'film-many-offers',
      'comedy',
      text('Seven Ways Home', 'שבע דרכים הביתה'),
      text('Seven brothers take seven trains to one wedding.', 'שבעה אחים עולים על שבע רכבות לחתונה אחת.'),
    ),
    film(
      'film-in-package',
      'fantasy',
      text('The Salt Gate', 'שער המלח'),
      text('The first part: a door that only opens inwards.', 'החלק הראשון: דלת שנפתחת רק פנימה.'),
    ),
    film(
      'film-in-package-2',
      'fantasy',
      text('The Glass Gate', 'שער הזכוכית'),
      text('The second part: whoever looks through it is seen.', 'החלק השני: מי שמביט דרכו, נראה.'),
    ),
    film(
      'film-in-package-3',
      'fantasy',
      text('The Last Gate', 'השער האחרון'),
      text('The third part: somebody has lost the key.', 'החלק השלישי: מישהו איבד את המפתח.'),
    ),
    film(
      'film-other-method',
      'crime',
      text('Put It on My Bill', 'על החשבון שלי'),
      text('A waiter remembers what everybody owes.', 'מלצר זוכר מה כל אחד חייב.'),
    ),
    film(
      'film-bought',
      'family',
      text('The Attic Orchestra', 'התזמורת שבעליית הגג'),
      text('Three sisters find their grandfather’s instruments.', 'שלוש אחיות מוצאות את כלי הנגינה של סבא.'),
    ),
    film(
      'film-rented',
      'thriller',
      text('Back by Friday', 'חוזרים עד יום שישי'),
      text('A courier has two days, and no address.', 'לשליחה יש יומיים, ואין לה כתובת.'),
    ),
    film(
      'film-for-nothing',
      'comedy',
      text('On the House', 'על חשבון הבית'),
      text('A landlord forgets to ask for the rent.', 'בעל בית שוכח לבקש את שכר הדירה.'),
    ),
    film(
      'film-without-currency',
      'travel',
      text('Small Change', 'כסף קטן'),
      text('Two coin collectors cross a country that has none.', 'שני אספני מטבעות חוצים ארץ שאין בה מטבעות.'),
    ),
  ];
}
