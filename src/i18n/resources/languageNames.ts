export type LanguageNames = ReadonlyMap<string, string>;

const ENGLISH = `
aa Afar, ab Abkhazian, ae Avestan, af Afrikaans, ak Akan, am Amharic, an Aragonese, ar Arabic, as Assamese, av Avaric,
ay Aymara, az Azerbaijani, ba Bashkir, be Belarusian, bg Bulgarian, bh Bihari, bi Bislama, bm Bambara, bn Bengali,
bo Tibetan, br Breton, bs Bosnian, ca Catalan, ce Chechen, ch Chamorro, co Corsican, cr Cree, cs Czech,
cu Church Slavic, cv Chuvash, cy Welsh, da Danish, de German, dv Divehi, dz Dzongkha, ee Ewe, el Greek, en English,
eo Esperanto, es Spanish, et Estonian, eu Basque, fa Persian, ff Fula, fi Finnish, fj Fijian, fo Faroese, fr French,
fy Western Frisian, ga Irish, gd Scottish Gaelic, gl Galician, gn Guarani, gu Gujarati, gv Manx, ha Hausa, he Hebrew,
hi Hindi, ho Hiri Motu, hr Croatian, ht Haitian Creole, hu Hungarian, hy Armenian, hz Herero, ia Interlingua,
id Indonesian, ie Interlingue, ig Igbo, ii Sichuan Yi, ik Inupiaq, io Ido, is Icelandic, it Italian, iu Inuktitut,
ja Japanese, jv Javanese, ka Georgian, kg Kongo, ki Kikuyu, kj Kuanyama, kk Kazakh, kl Kalaallisut, km Khmer,
kn Kannada, ko Korean, kr Kanuri, ks Kashmiri, ku Kurdish, kv Komi, kw Cornish, ky Kyrgyz, la Latin, lb Luxembourgish,
lg Ganda, li Limburgish, ln Lingala, lo Lao, lt Lithuanian, lu Luba-Katanga, lv Latvian, mg Malagasy, mh Marshallese,
mi Māori, mk Macedonian, ml Malayalam, mn Mongolian, mr Marathi, ms Malay, mt Maltese, my Burmese, na Nauru,
nb Norwegian Bokmål, nd North Ndebele, ne Nepali, ng Ndonga, nl Dutch, nn Norwegian Nynorsk, no Norwegian,
nr South Ndebele, nv Navajo, ny Nyanja, oc Occitan, oj Ojibwa, om Oromo, or Odia, os Ossetic, pa Punjabi, pi Pali,
pl Polish, ps Pashto, pt Portuguese, qu Quechua, rm Romansh, rn Rundi, ro Romanian, ru Russian, rw Kinyarwanda,
sa Sanskrit, sc Sardinian, sd Sindhi, se Northern Sami, sg Sango, si Sinhala, sk Slovak, sl Slovenian, sm Samoan,
sn Shona, so Somali, sq Albanian, sr Serbian, ss Swati, st Southern Sotho, su Sundanese, sv Swedish, sw Swahili,
ta Tamil, te Telugu, tg Tajik, th Thai, ti Tigrinya, tk Turkmen, tl Tagalog, tn Tswana, to Tongan, tr Turkish,
ts Tsonga, tt Tatar, tw Twi, ty Tahitian, ug Uyghur, uk Ukrainian, ur Urdu, uz Uzbek, ve Venda, vi Vietnamese,
vo Volapük, wa Walloon, wo Wolof, xh Xhosa, yi Yiddish, yo Yoruba, za Zhuang, zh Chinese, zu Zulu`;

const HEBREW = `
aa אפארית, ab אבחזית, ae אבסטן, af אפריקאנס, ak אקאן, am אמהרית, an אראגונית, ar ערבית, as אסאמית, av אווארית,
ay איימארית, az אזרית, ba בשקירית, be בלארוסית, bg בולגרית, bh ביהארית, bi ביסלמה, bm במבארה, bn בנגלית, bo טיבטית,
br ברטונית, bs בוסנית, ca קטלאנית, ce צ׳צ׳נית, ch צ׳מורו, co קורסיקנית, cr קרי, cs צ׳כית, cu סלאבית כנסייתית עתיקה,
cv צ׳ובאש, cy וולשית, da דנית, de גרמנית, dv דיבהי, dz דזונקה, ee אווה, el יוונית, en אנגלית, eo אספרנטו, es ספרדית,
et אסטונית, eu בסקית, fa פרסית, ff פולה, fi פינית, fj פיג׳ית, fo פארואזית, fr צרפתית, fy פריזית מערבית, ga אירית,
gd גאלית סקוטית, gl גליציאנית, gn גוארני, gu גוג׳ארטי, gv מאנית, ha האוסה, he עברית, hi הינדי, ho הירי מוטו,
hr קרואטית, ht קריאולית (האיטי), hu הונגרית, hy ארמנית, hz הררו, ia אינטרלינגואה, id אינדונזית, ie אינטרלינגה,
ig איגבו, ii סצ׳ואן יי, ik אינופיאק, io אידו, is איסלנדית, it איטלקית, iu אינוקטיטוט, ja יפנית, jv יאוואית,
ka גאורגית, kg קונגו, ki קיקויו, kj קואניאמה, kk קזחית, kl גרינלנדית, km חמרית, kn קנאדה, ko קוריאנית, kr קאנורי,
ks קשמירית, ku כורדית, kv קומי, kw קורנית, ky קירגיזית, la לטינית, lb לוקסמבורגית, lg גאנדה, li לימבורגית, ln לינגלה,
lo לאו, lt ליטאית, lu לובה-קטנגה, lv לטבית, mg מלגשית, mh מרשלית, mi מאורית, mk מקדונית, ml מליאלאם, mn מונגולית,
mr מראטהית, ms מלאית, mt מלטית, my בורמזית, na נאורית, nb נורווגית ספרותית, nd נדבלה צפונית, ne נפאלית, ng נדונגה,
nl הולנדית, nn נורווגית חדשה, no נורווגית, nr נדבלה דרומית, nv נאוואחו, ny ניאנג׳ה, oc אוקסיטנית, oj אוג׳יבווה,
om אורומו, or אורייה, os אוסטית, pa פנג׳אבי, pi פאלי, pl פולנית, ps פאשטו, pt פורטוגזית, qu קצ׳ואה, rm רומאנש,
rn קירונדי, ro רומנית, ru רוסית, rw קנירואנדית, sa סנסקריט, sc סרדינית, sd סינדהית, se סמי צפונית, sg סנגו, si סינהלה,
sk סלובקית, sl סלובנית, sm סמואית, sn שונה, so סומלית, sq אלבנית, sr סרבית, ss סאווזי, st סותו דרומית, su סונדנזית,
sv שוודית, sw סווהילי, ta טמילית, te טלוגו, tg טג׳יקית, th תאית, ti תיגרינית, tk טורקמנית, tl טאגאלוג, tn סוואנה,
to טונגאית, tr טורקית, ts טסונגה, tt טטרית, tw טווי, ty טהיטית, ug אויגורית, uk אוקראינית, ur אורדו, uz אוזבקית,
ve וונדה, vi וייטנאמית, vo וולאפיק, wa ולונית, wo וולוף, xh קוסה, yi יידיש, yo יורובה, za זואנג, zh סינית, zu זולו`;

/**
 * What each language of the interface calls the others, by their two-letter codes. Browsers leave out the rare ones, and
 * those from before 2020 know none.
 */
export const languageNames: ReadonlyMap<string, LanguageNames> = new Map([
  ['en', parse(ENGLISH)],
  ['he', parse(HEBREW)],
]);

function parse(names: string): LanguageNames {
  const entries = names.trim().split(/,\s/);
  return new Map(entries.map((entry) => [entry.slice(0, 2), entry.slice(3)]));
}
