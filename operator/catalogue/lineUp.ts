import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Genre } from '../genre';
import { inEachLanguage } from '../language';
import type { Channel } from './assets';
import { phrase } from './words/phrases';

type Trait = 'films' | 'radio' | 'fast' | 'unsubscribed' | 'protected' | 'logoless' | 'pictured';
type Row = readonly [number: number, name: string, genre: Genre, ...traits: Trait[]];

const ROWS: readonly Row[] = [
  [1, 'Corandel One | קורנדל 1', 'drama'],
  [2, 'Corandel Two | קורנדל 2', 'comedy'],
  [3, 'Meridel News | חדשות מרידל', 'news'],
  [4, 'Terravue | טרה-ויו', 'nature'],
  [5, 'Arenza Sport | ארנזה ספורט', 'sport'],
  [7, 'Lumaro Cinema | לומרו קולנוע', 'action', 'films'],
  [8, 'Pipwick | פיפוויק', 'animation'],
  [9, 'Saffra Kitchen | המטבח של ספרה', 'food'],
  [10, 'Farwend | פארוונד', 'travel'],
  [11, 'Noctra | נוקטרה', 'crime'],
  [12, 'Tunavel | טונאבל', 'music'],
  [14, 'Annalis | אנאליס', 'history'],
  [15, 'Verilens | ורילנס', 'documentary'],
  [17, 'Orbitra | אורביטרה', 'scienceFiction'],
  [18, 'Amorel | אמורל', 'romance'],
  [20, 'Lumaro Premiere | לומרו בכורה', 'thriller', 'films', 'unsubscribed'],
  [21, 'Lumaro Drama | לומרו דרמה', 'drama', 'films'],
  [22, 'Lumaro Comedy | לומרו קומדיה', 'comedy', 'films'],
  [23, 'Lumaro Family | לומרו משפחה', 'family', 'films'],
  [24, 'Lumaro Legends | לומרו אגדות', 'fantasy', 'films', 'protected'],
  [25, 'Lumaro Noir | לומרו נואר', 'crime', 'films', 'unsubscribed'],
  [27, 'Amorel Films | אמורל סרטים', 'romance', 'films'],
  [28, 'Orbitra Films | אורביטרה סרטים', 'scienceFiction', 'films'],
  [30, 'Serialo | סריאלו', 'thriller'],
  [31, 'Serialo Action | סריאלו אקשן', 'action'],
  [32, 'Serialo Gold | סריאלו זהב', 'drama', 'unsubscribed'],
  [34, 'Fablemere | פייבלמיר', 'fantasy'],
  [35, 'Gigglewick | גיגלוויק', 'comedy'],
  [40, 'Meridel World | מרידל עולם', 'news'],
  [41, 'Meridel Business | מרידל עסקים', 'news'],
  [43, 'Polivane 24 | פוליוויין 24', 'news'],
  [50, 'Arenza Sport 2 | ארנזה ספורט 2', 'sport'],
  [51, 'Arenza Sport 3 | ארנזה ספורט 3', 'sport'],
  [52, 'Arenza Gold | ארנזה זהב', 'sport', 'unsubscribed'],
  [53, 'Arenza Max | ארנזה מקס', 'sport', 'unsubscribed'],
  [55, 'Stadiona | סטדיונה', 'sport'],
  [60, 'Terravue Ocean | טרה-ויו אוקיינוס', 'nature'],
  [61, 'Terravue Safari | טרה-ויו ספארי', 'nature', 'unsubscribed'],
  [63, 'Verilens Science | ורילנס מדע', 'documentary'],
  [64, 'Annalis Ancient | אנאליס העת העתיקה', 'history'],
  [66, 'Farwend Rail | פארוונד רכבות', 'travel', 'logoless'],
  [68, 'Saffra Bakes | ספרה אופה', 'food'],
  [80, 'Pipwick Junior | פיפוויק ג׳וניור', 'animation'],
  [81, 'Pipwick Films | פיפוויק סרטים', 'animation', 'films'],
  [83, 'Tumblo | טמבלו', 'family'],
  [90, 'Tunavel Hits | טונאבל להיטים', 'music'],
  [91, 'Tunavel Classic | טונאבל קלאסי', 'music'],
  [93, 'Tunavel Live | טונאבל בהופעה', 'music', 'unsubscribed'],
  [201, 'Gratello Films | גרטלו סרטים', 'action', 'fast', 'films'],
  [202, 'Gratello Crime | גרטלו פשע', 'crime', 'fast'],
  [203, 'Gratello Laughs | גרטלו צחוקים', 'comedy', 'fast'],
  [205, 'Gratello Outdoors | גרטלו בטבע', 'nature', 'fast'],
  [206, 'Gratello Cooks | גרטלו מבשלים', 'food', 'fast'],
  [208, 'Gratello Kids | גרטלו ילדים', 'family', 'fast'],
  [801, 'Corandel Radio | רדיו קורנדל', 'music', 'radio'],
  [802, 'Meridel Radio | רדיו מרידל', 'news', 'radio'],
  [803, 'Arenza Radio | רדיו ארנזה', 'sport', 'radio'],
  [805, 'Tunavel Jazz | טונאבל ג׳אז', 'music', 'radio', 'pictured'],
  [806, 'Tunavel Calm | טונאבל רגוע', 'music', 'radio'],
  [810, 'Annalis Talk | אנאליס מדברים', 'history', 'radio'],
];

/** A line-up longer than the table repeats it in regional editions, each a thousand numbers further on. */
export function createLineUp(channelCount: number): Channel[] {
  const editions = Array.from({ length: Math.ceil(channelCount / ROWS.length) }, (_, edition) => edition);
  return editions.flatMap((edition) => ROWS.map((row) => channelOf(row, edition))).slice(0, channelCount);
}

function channelOf([ownNumber, name, genre, ...traits]: Row, edition: number): Channel {
  const number = edition * 1000 + ownNumber;
  const title = phrase(name);
  return {
    type: Vrx8AssetType.EpgStation,
    uid: `channel-${number}`,
    number,
    title: edition === 0 ? title : inEachLanguage((language) => `${title[language]} R${edition}`),
    genre,
    kind: traits.find((trait) => trait === 'radio' || trait === 'fast') ?? 'television',
    isSubscribed: !traits.includes('unsubscribed'),
    hasLogo: !traits.includes('logoless'),
    hasBackdrop: traits.includes('pictured') || traits.includes('fast'),
    showsFilms: traits.includes('films'),
    isProtected: traits.includes('protected'),
    format: number % 2 === 1 ? 'hls' : 'dash',
  };
}
