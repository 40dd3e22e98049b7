import { Log } from '../../core/log';
import { humanCaseToSnakeCase } from '../../core/snakeCase';
import { twoLetterCodes } from './isoLanguages';
import { NormalizedLanguageCode } from './NormalizedLanguageCode';

type MaybeCode = string | null | undefined;

const ORIGINAL_LANGUAGE = 'originalLanguage';

const LABEL_KEYS = new Map<string, string>([
  [NormalizedLanguageCode.Auto, ORIGINAL_LANGUAGE],
  [NormalizedLanguageCode.Und, ORIGINAL_LANGUAGE],
  [NormalizedLanguageCode.Empty, ORIGINAL_LANGUAGE],
  [NormalizedLanguageCode.Off, 'noSubtitles'],
  [NormalizedLanguageCode.Teletext, 'teletext'],
]);

function convertLanguageCodeTo2Letters(code: string): string | undefined {
  return twoLetterCodes.get(code);
}

/** "en", "eng" and "en-GB" are one language, and so are all the ways of naming none. */
export function areLanguagesEqual(first: MaybeCode, second: MaybeCode): boolean {
  return first === second || normalize(first ?? '') === normalize(second ?? '');
}

/** Under it the operator's texts may name the language. A screen asks `useLanguageNames`, which knows all of them. */
export function getLanguageDictionaryKey(code: MaybeCode): string {
  const lowerCase = code?.toLowerCase() ?? '';
  return `${LABEL_KEYS.has(lowerCase) ? 'settings' : 'languages'}.${getLabelKey(lowerCase)}`;
}

export function getLanguageTestID(code: MaybeCode): string {
  return humanCaseToSnakeCase(getLabelKey(code?.toLowerCase() ?? ''));
}

function getLabelKey(lowerCase: string): string {
  return LABEL_KEYS.get(lowerCase) ?? normalize(lowerCase);
}

function normalize(code: string): string {
  if (LABEL_KEYS.has(code)) return LABEL_KEYS.get(code) === ORIGINAL_LANGUAGE ? ORIGINAL_LANGUAGE : code;
  const tag = code.toLowerCase();
  const hasRegion = tag.length === 5 || tag.length === 6;
  const language = (hasRegion && /(\w{2,3})-\w{2}/.exec(tag)?.[1]) || tag;
  if (language.length !== 3) return language;
  const converted = convertLanguageCodeTo2Letters(language);
  if (!converted) Log.error('LanguageUtils', `Failed to convert language code ${language} to ISO 639-1 format`);
  return converted ?? tag;
}
