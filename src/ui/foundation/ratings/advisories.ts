import type { Fields } from '../../../core/lenient';
import { fieldsOf, textOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import { t } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import type { PCRating } from '../../../model/parental/ratings';

const advisoryDescriptionsKey = 'advisories';
const advisorySeparator = ', ';

/**
 * The codes are the operator's, and so are their texts: "advisories.djctq.violence", from the content service. By
 * language, since an authority may prescribe one that the interface doesn't have.
 */
let descriptions: Promise<ReadonlyMap<string, Fields>> | undefined;

interface Source {
  readonly name: string;
  /** Answers nothing, or an empty text, where it has none. */
  find(code: string): string | undefined;
}

/** The reasons for a rating in one line. One that has no text takes up none of the places. */
export async function calculateAdvisoriesText(
  { advisories, authority }: PCRating,
  configuration: PCRatingConfiguration,
  translate: Translate = t,
): Promise<string> {
  const sources = await findSources(authority, configuration, translate);
  const texts = compactMap(advisories, (code) => translateAdvisory(code, sources));
  return texts.slice(0, configuration.displayProperties.advisoriesMaxNumber).join(advisorySeparator);
}

function translateAdvisory(code: string, sources: readonly Source[]): string | undefined {
  for (const { name, find } of sources) {
    const text = find(code);
    if (text) return text;
    Log.debug('rating/utils', 'Failed to translate advisory', code, name);
  }
}

/** A language that the authority prescribes, else the interface's, else the rating system's own. */
async function findSources(
  authority: string,
  { displayAdvisoriesInUiLanguage, advisoriesLanguageDefault: own }: PCRatingConfiguration,
  translate: Translate,
): Promise<Source[]> {
  const family = authority.toLowerCase();
  const prescribed = getPrescribedLanguages(authority);
  const known = prescribed.length > 0 || own ? await fetchDescriptions() : undefined;
  const createSource = (name: string, language: string): Source => ({
    name: `using ${name} ${language}`,
    find: (code) => textOf(fieldsOf(known?.get(language)?.[family])[code]),
  });
  const ofInterface: Source = {
    name: 'using UI language',
    find(code) {
      const key = `${advisoryDescriptionsKey}.${family}.${code}`;
      const text = translate(key as TextKey);
      return text === key ? undefined : text;
    },
  };
  return [
    ...prescribed.map((language) => createSource('geo-restricted language', language)),
    ...(displayAdvisoriesInUiLanguage || !own ? [ofInterface] : []),
    ...(own ? [createSource('default language of the advisories', own)] : []),
  ];
}

function getPrescribedLanguages(authority: string): readonly string[] {
  const restrictions = mw.configuration.parentalControlGeoRestrictions;
  if (!restrictions?.enabled) return [];
  return restrictions.localAuthorities?.find((entry) => entry.authority === authority)?.languages ?? [];
}

function fetchDescriptions(): Promise<ReadonlyMap<string, Fields>> {
  descriptions ??= mw.cms.getBOTranslations().then((translations) => {
    // The service was out of reach.
    if (translations.size === 0) descriptions = undefined;
    return new Map([...translations].map(([language, texts]) => [language, fieldsOf(texts[advisoryDescriptionsKey])]));
  });
  return descriptions;
}
