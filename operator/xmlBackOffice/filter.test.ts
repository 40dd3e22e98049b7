import { expect, it } from 'vitest';
import { parseFilter } from './filter';

const NOW_MS = Date.parse('2026-03-10T20:00:00Z');

/** A film with two ratings, of which the first is the milder. */
const FILM: Readonly<Record<string, unknown>> = {
  Name: 'The Salt Gate',
  State: 'Complete',
  IsAdult: false,
  Events: 0,
  Contents: 2,
  AvailabilityStart: new Date(NOW_MS - 1),
  AvailabilityEnd: new Date(NOW_MS + 60_000),
  Genres: [
    { type: 'fantasy', Value: 'Fantasy' },
    { type: 'drama', Value: 'Drama' },
  ],
  Ratings: [
    { authority: 'CRB', inferredMinimumAge: 7, value: '7' },
    { authority: 'FSK', inferredMinimumAge: 16, value: '16' },
  ],
  CustomProperties: [
    { href: 'IsPersonal', Value: 'True' },
    { href: 'IsNew', Value: 'False' },
  ],
  Actors: ['Lee, Ann', 'Ode, Kim'],
  Tags: [],
  Bookmark: undefined,
};

function parse(text: string) {
  const resolveName = (name: string) => {
    const known = Object.keys(FILM).find((candidate) => candidate.toLowerCase() === name.toLowerCase());
    if (!known) throw new Error(`Unknown: ${name}`);
    return known;
  };
  return parseFilter(text, { nowMs: NOW_MS, resolveName });
}

const fits = (text: string) => parse(text).holds((name) => FILM[name]);

it.each([
  ['a name in any case', 'isadult==false'],
  ['a number', 'Contents>=2'],
  ['a word, quoted or not', 'State=="Complete"&&State==Complete'],
  ['the present', 'AvailabilityStart<now()&&AvailabilityEnd>now()'],
  ['a time', 'AvailabilityEnd>2026-03-10T20:00:59.999Z&&AvailabilityEnd<=2026-03-10T20:01:00.000Z'],
  ['one entry of a list', 'Genres.type==drama'],
  ['the text of an entry', 'CustomProperties==True'],
  ['several entries that fit a part each', 'Ratings.authority=="CRB"&&Ratings.InferredMinimumAge>=16'],
  ['one entry that fits it all', '[Ratings.authority=="FSK"&&Ratings.Value=="16"]'],
  ['a word within a text', '((Name^salt)&&(Name^gate))'],
  ['a word within one of several texts', 'Actors^kim'],
  ['what is absent or empty', '(isnull(Bookmark))&&isnull(Tags)'],
  ['what is absent and so is no other', 'Bookmark!=true'],
  ['"and" before "or"', 'Events>0&&IsAdult==true||Contents>0'],
])('knows %s', (_, text) => {
  expect(fits(text)).toBe(true);
  expect(fits(`!(${text})`)).toBe(false);
});

it.each([
  ['no entry that fits it all', '[Ratings.authority=="CRB"&&Ratings.Value=="16"]'],
  ['an entry of an empty list', 'Tags!=any'],
  ['a comparison with what is absent', 'Bookmark>0||Bookmark<=0'],
  ['brackets that bind what follows', 'Contents>0&&(Events>0||IsAdult==true)'],
  ['another case of a value', 'State==complete'],
])('does not take %s for a fit', (_, text) => {
  expect(fits(text)).toBe(false);
});

it.each([
  '',
  'Events',
  'Events>',
  'Events>0&&',
  'Events=0',
  '(Events>0',
  'Events>0)',
  'isempty(Events)',
  '()',
  'Name=="a',
])('refuses "%s"', (text) => {
  expect(() => parse(text)).toThrow('Not a filter');
});

it.each([
  ['AvailabilityEnd>now()&&Contents>0', [NOW_MS, Number.POSITIVE_INFINITY]],
  ['AvailabilityStart<now()&&AvailabilityEnd>2026-03-10T19:00:00Z', [NOW_MS - 3_600_000, NOW_MS]],
  ['AvailabilityStart<now()||Contents>0', [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY]],
  ['!(AvailabilityStart<now())', [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY]],
])('tells when nothing on the air can fit %s', (text, [fromMs, toMs]) => {
  const { span } = parse(text);
  expect([Math.ceil(span.fromMs / 10) * 10, Math.floor(span.toMs / 10) * 10]).toEqual([fromMs, toMs]);
});
