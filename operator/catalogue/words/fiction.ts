/*
 * Holds the bilingual wording from which invented films, series and episodes can be named and
 * described. What depends on genre sits in STORIES, while the lists after it suit any genre. A
 * title is either complete in its genre's own list or built from a general pattern, which takes a
 * subject from the story and sometimes an adjective from the shared list. The placeholders stay
 * unfilled here, and both languages of a line need the same values. Much of the care goes into
 * Hebrew grammar, since a filled-in word must agree with the fixed text around it.
 */
import type { Genre } from '../../genre';
import type { Text } from '../../language';
import { phrases } from './phrases';

/**
 * This is both a list at run time and the source of a type. The const assertion keeps the literal
 * names, and satisfies checks each against Genre without widening them. Annotated as readonly
 * Genre[] instead, FictionGenre would become the whole of Genre and FactualGenre would shrink to
 * never.
 */
export const FICTION_GENRES = [
  'drama',
  'comedy',
  'thriller',
  'action',
  'romance',
  'scienceFiction',
  'crime',
  'family',
  'fantasy',
  'animation',
] as const satisfies readonly Genre[];

/**
 * A union of the ten names above. Adding a name there makes STORIES incomplete until it gets a
 * story, and takes the genre out of FORMATS.
 */
export type FictionGenre = (typeof FICTION_GENRES)[number];

/**
 * Subjects are bare nouns that need a pattern from TITLES or EPISODE_TITLES around them, while
 * titles and premises need only names and places filled in.
 */
interface Story {
  /** What a title is about. In Hebrew definite, masculine and singular, which is the form of the adjectives. */
  readonly subjects: readonly Text[];
  /**
   * Titles that would suit no other genre as well, such as Inspector {surname} for crime. They use
   * neither {subject} nor {adjective}, so they can be filled without choosing from those lists. A
   * line that introduces {subject} would depend on a value the present ones never ask for.
   */
  readonly titles: readonly Text[];
  /**
   * The opening situation, in one or two sentences. The Hebrew fixes the gender of its people
   * through verbs and nouns, so {she} needs a woman's name and {he} a man's. Some lines use both,
   * as when {she} finds her brother {he} in the family house, and the two must then be different
   * names.
   */
  readonly premises: readonly Text[];
}

/**
 * Each genre has five subjects, three titles and three premises. The type demands an entry for
 * each fiction genre but doesn't check these counts. Subjects carry the Hebrew article and no
 * English one: drama has Orchard beside הבוסתן, because the English patterns supply The
 * themselves.
 */
export const STORIES: Readonly<Record<FictionGenre, Story>> = {
  drama: {
    subjects: phrases(`
      Orchard | הבוסתן
      Winter | החורף
      Piano | הפסנתר
      Lighthouse | המגדלור
      Letter | המכתב`),
    titles: phrases(`
      What We Left in {place} | מה שהשארנו ב{place}
      The {surname} Sisters | האחיות {surname}
      Low Tide at {place} | שפל ב{place}`),
    premises: phrases(`
      After twenty years away, {she} returns to {place} to sell the family house and finds her brother {he} still living in it. | אחרי עשרים שנה {she} חוזרת ל{place} כדי למכור את בית המשפחה, ומגלה שאחיה {he} עדיין גר בו.
      When the last shipyard in {place} closes, its foreman {he} must decide whom to tell the truth. | כשהמספנה האחרונה ב{place} נסגרת, מנהל העבודה {he} צריך להחליט למי לספר את האמת.
      {she}, a gifted cellist who is losing her hearing, takes on one last pupil. | {she}, צ׳לנית מחוננת ששמיעתה הולכת ונחלשת, מקבלת תלמיד אחד אחרון.`),
  },
  comedy: {
    subjects: phrases(`
      Uncle | הדוד
      Picnic | הפיקניק
      Neighbour | השכן
      Groom | החתן
      Waiter | המלצר`),
    titles: phrases(`
      Nobody Tell {she} | רק אל תספרו ל{she}
      Stuck in {place} | תקועים ב{place}
      {he} Means Well | {he} רק רצה לעזור`),
    premises: phrases(`
      A clerical error makes {he} the mayor of {place}, and nobody can find the form that would undo it. | טעות פקידותית הופכת את {he} לראש העיר {place}, ואיש אינו מוצא את הטופס שיבטל אותה.
      {she} has booked two weddings into one hall on the same night, and both families have already arrived. | {she} שיבצה שתי חתונות באותו אולם ובאותו ערב, ושתי המשפחות כבר הגיעו.
      Freshly divorced, {she} and {he} win a month-long cruise for two. Neither will give up the ticket. | מיד אחרי הגירושים {she} ו{he} זוכים בהפלגה זוגית של חודש. אף אחד מהם לא מוותר על הכרטיס.`),
  },
  thriller: {
    subjects: phrases(`
      Passenger | הנוסע
      Corridor | המסדרון
      Tenant | הדייר
      Cipher | הצופן
      Interpreter | המתורגמן`),
    titles: phrases(`
      Night Ferry to {place} | מעבורת לילה ל{place}
      The {surname} Protocol | פרוטוקול {surname}
      No Signal in {place} | אין קליטה ב{place}`),
    premises: phrases(`
      On the night shift at the {place} switchboard, {she} takes a call from a man who was buried last week. | במשמרת לילה במרכזייה של {place}, {she} מקבלת שיחה מאדם שנקבר בשבוע שעבר.
      {he} wakes on a sleeper train with a stranger's passport and six hours to the border. | {he} מתעורר ברכבת לילה עם דרכון של אדם זר, שש שעות לפני הגבול.
      A storm cuts {place} off from the mainland, and one of the nine hotel guests is not who he claims to be. | סערה מנתקת את {place} מהיבשת, ואחד מתשעת אורחי המלון אינו מי שהוא טוען.`),
  },
  action: {
    subjects: phrases(`
      Courier | השליח
      Bridge | הגשר
      Pilot | הטייס
      Raid | המבצע
      Outpost | המוצב`),
    titles: phrases(`
      Escape from {place} | הבריחה מ{place}
      Ninety Minutes to {place} | תשעים דקות ל{place}
      Codename {surname} | שם קוד: {surname}`),
    premises: phrases(`
      Rescue pilot {she} has one tank of fuel to get forty people out of {place} before the dam gives way. | לטייסת החילוץ {she} יש מכל דלק אחד כדי להוציא ארבעים איש מ{place} לפני שהסכר יקרוס.
      Retired stunt driver {he} agrees to one simple delivery and ends up with half of {place} on his tail. | נהג הפעלולים לשעבר {he} מסכים למשלוח פשוט אחד, ומוצא את חצי {place} בעקבותיו.
      A hijacked freight train is heading for {place}, and only its mechanic {she} is still on board. | רכבת משא חטופה דוהרת אל {place}, ורק המכונאית {she} נותרה עליה.`),
  },
  romance: {
    subjects: phrases(`
      Waltz | הוואלס
      Summer | הקיץ
      Postman | הדוור
      Bouquet | הזר
      Sunrise | השחר`),
    titles: phrases(`
      Meet Me in {place} | ניפגש ב{place}
      Postcards for {she} | גלויות ל{she}
      One April in {place} | אפריל אחד ב{place}`),
    premises: phrases(`
      {she} and {he} have left each other notes in the same library book for a year, and have never met. | {she} ו{he} משאירים זה לזה פתקים באותו ספר ספרייה כבר שנה, ומעולם לא נפגשו.
      A missed ferry strands {she} in {place} with the one man she had sworn to forget. | {she} מחמיצה את המעבורת ונתקעת ב{place} עם האיש היחיד שנשבעה לשכוח.
      Two rival bakers in {place} are forced to share an oven for one long summer. | שני אופים יריבים ב{place} נאלצים לחלוק תנור אחד במשך קיץ ארוך.`),
  },
  scienceFiction: {
    subjects: phrases(`
      Orbit | המסלול
      Satellite | הלוויין
      Horizon | האופק
      Reactor | הכור
      Comet | השביט`),
    titles: phrases(`
      {place} Station | תחנת {place}
      The {surname} Paradox | פרדוקס {surname}
      Light Years from {place} | שנות אור מ{place}`),
    premises: phrases(`
      Engineer {she} wakes ninety years early on a colony ship and finds that someone has changed its course. | המהנדסת {she} מתעוררת תשעים שנה לפני הזמן בספינת מתיישבים, ומגלה שמישהו שינה את מסלולה.
      The observatory at {place} receives tomorrow's weather report, and then tomorrow's obituaries. | מצפה הכוכבים של {place} קולט את התחזית של מחר, ואחריה את מודעות האבל של מחר.
      In a city where memories are traded, {he} buys one that turns out to be his own. | בעיר שבה סוחרים בזיכרונות, {he} קונה זיכרון שמתברר כשלו.`),
  },
  crime: {
    subjects: phrases(`
      Alibi | האליבי
      Forger | הזייפן
      Informer | המודיע
      Ledger | הפנקס
      Locksmith | המנעולן`),
    titles: phrases(`
      Inspector {surname} | המפקח {surname}
      The {place} Files | תיקי {place}
      Dirty Money in {place} | כסף מלוכלך ב{place}`),
    premises: phrases(`
      Detective {she} reopens the case that ended her father's career, and all of {place} stops talking. | הבלשית {she} פותחת מחדש את התיק שחיסל את הקריירה של אביה, וכל {place} משתתקת.
      Four pensioners plan to rob the bank in {place} that took their savings. | ארבעה גמלאים מתכננים לשדוד את הבנק ב{place} שלקח את חסכונותיהם.
      Harbour policeman {he} finds a container that appears on no list, and his own signature on its seal. | שוטר הנמל {he} מוצא מכולה שאינה מופיעה בשום רשימה, ואת חתימתו שלו על החותם.`),
  },
  family: {
    subjects: phrases(`
      Kite | העפיפון
      Pony | הפוני
      Treasure | האוצר
      Circus | הקרקס
      Puppy | הכלבלב`),
    titles: phrases(`
      Holidays in {place} | חופשה ב{place}
      Grandpa {he} Moves In | סבא {he} עובר אלינו
      The {place} Explorers' Club | מועדון המגלים של {place}`),
    premises: phrases(`
      Ten-year-old {she} finds a map in her grandmother's attic and leads her cousins across {place}. | {she} בת העשר מוצאת מפה בעליית הגג של סבתה, ומובילה את בני דודיה ברחבי {place}.
      To save their school, the children of {place} enter a boat race without owning a boat. | כדי להציל את בית הספר, ילדי {place} נרשמים למרוץ סירות בלי שתהיה להם סירה.
      {he} promises to look after a stray dog for one night. The dog has other plans. | {he} מבטיח לשמור על כלב משוטט ללילה אחד. לכלב יש תוכניות אחרות.`),
  },
  fantasy: {
    subjects: phrases(`
      Crown | הכתר
      Raven | העורב
      Alchemist | האלכימאי
      Gate | השער
      Amulet | הקמע`),
    titles: phrases(`
      The Witches of {place} | המכשפות של {place}
      Beyond the Mists of {place} | מעבר לערפילי {place}
      House of {surname} | בית {surname}`),
    premises: phrases(`
      Whatever the apprentice mapmaker {she} draws appears overnight in the kingdom of {place}. | כל מה ששוליית המפות {she} מציירת מופיע בן לילה בממלכת {place}.
      The sun has not risen over {place} for a year, and the lamplighter {he} sets out to learn who took it. | השמש לא זרחה מעל {place} כבר שנה, ומדליק הפנסים {he} יוצא לגלות מי לקח אותה.
      The last dragon is old and tired, and asks {she} to walk him home. | הדרקון האחרון זקן ועייף, ומבקש מ{she} ללוות אותו הביתה.`),
  },
  animation: {
    subjects: phrases(`
      Hedgehog | הקיפוד
      Robot | הרובוט
      Penguin | הפינגווין
      Cloud | הענן
      Octopus | התמנון`),
    titles: phrases(`
      {she} Goes to the Moon | {she} טסה לירח
      The Mice of {place} | העכברים של {place}
      Captain {he} | קפטן {he}`),
    premises: phrases(`
      {he}, a small robot who is afraid of the dark, is put in charge of the lighthouse at {place}. | {he}, רובוט קטן שפוחד מהחושך, מתמנה לאחראי על המגדלור של {place}.
      All the colours have run away from {place}, and {she} the snail is going to fetch them back. | כל הצבעים ברחו מ{place}, והחילזונת {she} יוצאת להחזיר אותם.
      A penguin who hates the cold posts himself to {place}. | פינגווין ששונא את הקור שולח את עצמו בדואר אל {place}.`),
  },
};

/**
 * The Hebrew forms are definite, masculine and singular to agree with the subjects, and Mislaid is
 * a relative clause that agrees in the same way. With eight adjectives and five subjects, one
 * genre can form 40 different titles from the adjective pattern. Borrowed and Orchard give The
 * Borrowed Orchard, and in Hebrew הבוסתן המושאל, with the noun first. Some English words begin
 * with a vowel, so a pattern using A instead of The would go wrong for Eleventh or Overdue.
 */
export const ADJECTIVES = phrases(`
  Borrowed | המושאל
  Eleventh | האחד-עשר
  Unlikely | הבלתי צפוי
  Northern | הצפוני
  Mislaid | שהלך לאיבוד
  Lopsided | העקום
  Nameless | האלמוני
  Overdue | המאחר
`);

/** For any genre, beside its own. */
export const TITLES = phrases(`
  The {adjective} {subject} | {subject} {adjective}
  The {subject} of {place} | {subject} של {place}
  {she} and the {subject} | {she} ו{subject}
  {surname}'s {subject} | {subject} של {surname}
`);

/**
 * A subject already starts with the Hebrew article, so the first pattern is the bare word: Ledger
 * becomes The Ledger, or הפנקס. The article survives after ו, as in TITLES, but ב or ל would have
 * to absorb it. That is why those prefixes stand here only before {place}, and a new pattern
 * should keep them away from {subject}.
 */
export const EPISODE_TITLES = phrases(`
  The {subject} | {subject}
  The {adjective} {subject} | {subject} {adjective}
  A Visitor from {place} | אורח מ{place}
  {she} Decides | {she} מחליטה
  What {he} Knew | מה ש{he} ידע
  The Road to {place} | הדרך ל{place}
`);

/**
 * Sentences that presume a situation already told, such as the one beginning with Then, so they
 * make sense after a premise and not before it. They hold no placeholders and name nobody, which
 * lets any of them follow a premise of any genre without a clash of names or gender.
 */
export const TURNS = phrases(`
  Then an old friend turns up with a very different version of the story. | ואז מופיע חבר ותיק עם גרסה שונה לגמרי של הסיפור.
  What should have taken one afternoon soon draws in the whole town. | מה שהיה אמור להימשך אחר צהריים אחד סוחף עד מהרה את העיר כולה.
  Time is short, and the only help on offer comes from the least likely quarter. | הזמן קצר, והעזרה היחידה מגיעה מהכיוון הכי פחות צפוי.
  A promise made long ago is about to fall due. | הבטחה שניתנה לפני שנים עומדת להגיע לפירעון.
  Every answer raises two new questions, and going back is no longer possible. | כל תשובה מולידה שתי שאלות חדשות, ודרך חזרה כבר אין.
`);

/**
 * These lines speak of the production and not of the plot, so they fit any genre. The names are
 * those of an author or a composer, and reusing a character's name from the premise would read
 * oddly. The Hebrew for the book means her book, so {she} can't be exchanged for {he} in that
 * line.
 */
export const PRAISE = phrases(`
  Winner of the audience award at the {place} festival. | זוכה פרס הקהל בפסטיבל {place}.
  Based on the much loved book by {she} {surname}. | על פי ספרה האהוב של {she} {surname}.
  Three years in the making, with a score by {he} {surname} and a final scene that people still argue about. | שלוש שנות הפקה, מוזיקה מאת {he} {surname} וסצנת סיום שעדיין מתווכחים עליה.
`);
