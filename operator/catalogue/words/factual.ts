/*
 * Holds the bilingual wording for programmes that aren't fiction: titles and blurbs for each
 * genre, as templates with their placeholders still unfilled. The placeholders used are {place},
 * {surname}, {she} and {he}, and a line's two languages carry the same ones, so one set of values
 * has to fill both sides. The genres covered are whatever the fiction list leaves over, which ties
 * the two word files together through their types.
 */
import type { Genre } from '../../genre';
import type { Text } from '../../language';
import type { FictionGenre } from './fiction';
import { phrases } from './phrases';

/**
 * Derived by subtraction, so no genre falls between the two tables. If history were added to
 * FICTION_GENRES, the compiler would reject the history entry in FORMATS and ask for one in
 * STORIES.
 */
export type FactualGenre = Exclude<Genre, FictionGenre>;

interface Format {
  /**
   * Hebrew prefixes such as מ, ב and ל are written right against {place}, so a name has to join
   * them without a space. Some adjectives after {place} are feminine, as in Wild {place}, which
   * suits names of places but not a masculine noun.
   */
  readonly titles: readonly Text[];
  /**
   * A blurb doesn't lean on one particular title: the sport line about the favourites meeting at
   * last reads as well under tennis as under football. Keep new ones as general. Where {she} or
   * {he} appears, the Hebrew around it may be gendered, as in the naturalist who waits for the
   * birds, so the two can't be swapped.
   */
  readonly blurbs: readonly Text[];
}

/**
 * The Record type makes the table complete: a new Genre that isn't fiction fails to compile until
 * it has an entry here. The compiler doesn't look at how many lines a block holds, so an empty one
 * would pass unnoticed.
 */
export const FORMATS: Readonly<Record<FactualGenre, Format>> = {
  news: {
    titles: phrases(`
      The {place} Bulletin | מהדורת {place}
      The Briefing with {she} {surname} | התדריך עם {she} {surname}
      {surname} Asks | {surname} שואל
      Markets with {he} {surname} | השווקים עם {he} {surname}
      Report from {place} | דיווח מ{place}`),
    blurbs: phrases(`
      The main stories from home and abroad, followed by sport and the weather. | הסיפורים המרכזיים מהארץ ומהעולם, ואחריהם ספורט ותחזית.
      {she} {surname} and guests look behind the day's headlines. | {she} {surname} ואורחיה בוחנים את מה שמאחורי כותרות היום.`),
  },
  sport: {
    titles: phrases(`
      Football: {place} Cup | כדורגל: גביע {place}
      Tennis: {place} Open | טניס: אליפות {place}
      Cycling: Tour of {place} | אופניים: מרוץ {place}
      Basketball: {surname} Trophy | כדורסל: גביע {surname}
      Sailing: {place} Regatta | שיט: תחרות {place}
      Athletics from {place} | אתלטיקה מ{place}`),
    blurbs: phrases(`
      Full coverage of the deciding day, with commentary by {he} {surname}. | סיקור מלא של יום ההכרעה, בפרשנות {he} {surname}.
      The favourites meet at last, with a place in the final at stake. | הפייבוריטים נפגשים סוף סוף, ועל הכף מקום בגמר.`),
  },
  food: {
    titles: phrases(`
      {she}'s Kitchen | המטבח של {she}
      Street Food of {place} | אוכל הרחוב של {place}
      Baking with {he} | אופים עם {he}
      A Table in {place} | שולחן ב{place}`),
    blurbs: phrases(`
      Three quick suppers from what is already in the cupboard, and one slow one for the weekend. | שלוש ארוחות ערב מהירות ממה שכבר יש במזווה, ואחת איטית לסוף השבוע.
      From the morning market in {place} to the table, with the cooks who know it best. | משוק הבוקר של {place} ועד לשולחן, עם הטבחים שמכירים אותו הכי טוב.`),
  },
  travel: {
    titles: phrases(`
      Slow Train to {place} | רכבת איטית ל{place}
      Two Days in {place} | יומיים ב{place}
      {he} Walks the Coast | {he} הולך לאורך החוף
      Back Roads of {place} | הדרכים הצדדיות של {place}`),
    blurbs: phrases(`
      One small bag, no plan, and the people of {place} for guides. | תיק קטן אחד, בלי תוכנית, ותושבי {place} בתפקיד המדריכים.
      A journey through mountain passes and fishing villages that the guidebooks leave out. | מסע בין מעברי הרים וכפרי דייגים שמדריכי הטיולים פוסחים עליהם.`),
  },
  nature: {
    titles: phrases(`
      Wild {place} | {place} הפראית
      The Wolves of {place} | הזאבים של {place}
      Under the Waves at {place} | מתחת לגלים של {place}
      A Year in the {place} Forest | שנה ביער {place}`),
    blurbs: phrases(`
      Hidden cameras follow one family of animals through its hardest season. | מצלמות נסתרות עוקבות אחר משפחת בעלי חיים אחת בעונה הקשה בחייה.
      Each spring a million birds arrive at {place}. Naturalist {she} {surname} is waiting for them. | בכל אביב מגיעות מיליון ציפורים אל {place}. חוקרת הטבע {she} {surname} מחכה להן.`),
  },
  music: {
    titles: phrases(`
      The {place} Sessions | ההופעות של {place}
      {she} {surname} in Concert | {she} {surname} בהופעה
      Records with {he} | תקליטים עם {he}
      Jazz from {place} | ג׳אז מ{place}`),
    blurbs: phrases(`
      New songs and old favourites, recorded before a small audience in {place}. | שירים חדשים ולהיטים ותיקים, בהקלטה מול קהל קטן ב{place}.
      Music without interruption, chosen by the listeners. | מוזיקה בלי הפסקה, לבחירת המאזינים.`),
  },
  history: {
    titles: phrases(`
      The Siege of {place} | המצור על {place}
      Buried {place} | {place} הקבורה
      The {surname} Dynasty | שושלת {surname}
      Kings of {place} | מלכי {place}`),
    blurbs: phrases(`
      Newly found letters tell the story as those who were there saw it. | מכתבים שהתגלו לאחרונה מספרים את הסיפור בעיני מי שהיו שם.
      A dig beneath the market square of {place} overturns what the schoolbooks say. | חפירה מתחת לכיכר השוק של {place} הופכת את מה שכתוב בספרי הלימוד.`),
  },
  documentary: {
    titles: phrases(`
      Building the {place} Bridge | בונים את גשר {place}
      The Real {he} {surname} | {he} {surname} האמיתי
      Night Shift in {place} | משמרת לילה ב{place}
      Made in {place} | תוצרת {place}`),
    blurbs: phrases(`
      Filmed over four years, with access that no crew has had before. | צולם במשך ארבע שנים, עם גישה שלא ניתנה לשום צוות לפני כן.
      A portrait of people whose work nobody notices until it stops. | דיוקן של אנשים שאיש אינו מבחין בעבודתם עד שהיא נעצרת.`),
  },
};
