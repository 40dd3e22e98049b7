import { phrases } from './phrases';

export const WOMEN = phrases(`
  Mira | מירה
  Talia | טליה
  Edda | אדה
  Liora | ליאורה
  Nela | נלה
  Ilse | אילזה
  Romi | רומי
  Odile | אודיל
  Sanna | סאנה
  Yarden | ירדן
  Petra | פטרה
  Avital | אביטל
`);

export const MEN = phrases(`
  Anton | אנטון
  Eitan | איתן
  Bruno | ברונו
  Tomas | תומאס
  Ilan | אילן
  Casper | קספר
  Nadav | נדב
  Emil | אמיל
  Rafi | רפי
  Jonas | יונאס
  Matteo | מתאו
  Oren | אורן
`);

export const SURNAMES = phrases(`
  Varnholt | ורנהולט
  Tessander | טסנדר
  Orlavi | אורלבי
  Brennick | ברניק
  Kalvero | קלברו
  Dunmarrow | דנמרו
  Halvesh | הלבש
  Sorrentz | סורנץ
  Marchetto-Lind | מרקטו-לינד
  Pellerow | פלרו
  Ashkevar | אשקבר
  Lindqvale | לינדקוויל
  Norrabel | נורבל
  Zelmont | זלמונט
`);

export const PLACES = phrases(`
  Marrowick | מרוויק
  Port Ellery | פורט אלרי
  Velmora | ולמורה
  Kessendale | קסנדייל
  Ostra Bay | מפרץ אוסטרה
  Tarnhollow | טרנהולו
  Brisane | בריסאן
  Calder Reach | קלדר ריץ׳
  Ismere | איסמיר
  San Orvo | סן אורבו
  Dunlarry | דנלרי
  Norhaven | נורהייבן
  Quillmoor | קווילמור
  Ambrel | אמברל
  Lake Sorrin | אגם סורין
  Halvern | הלברן
  Zerath | זראת
  Cape Linnet | כף לינט
  Pellmouth | פלמות׳
  Rovenna | רובנה
`);
