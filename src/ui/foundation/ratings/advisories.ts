import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import { t, translateOnlyInto } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { loadResourceBundleForLanguage } from '../../../i18n/translationLoader';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import type { PCRating } from '../../../model/parental/ratings';

/** The codes are the operator's, and so are their texts: "advisories.djctq.violence", from the content service. */
const advisoryDescriptionsKey = 'advisories';
const advisorySeparator = ', ';

/** In a language that the authority prescribes, else in the interface's, else in the rating system's own. */
async function translateAdvisory(
  code: string,
  authority: string,
  { displayAdvisoriesInUiLanguage, advisoriesLanguageDefault }: PCRatingConfiguration,
  translate: Translate = t,
): Promise<string | undefined> {
  const key = `${advisoryDescriptionsKey}.${authority.toLowerCase()}.${code}`;
  const accept = (text: string, ...source: string[]) => {
    if (text !== key) return text;
    Log.debug('rating/utils', 'Failed to translate advisory', code, ...source);
  };
  const lookUp = async (language: string, source: string) => {
    if (!(await loadResourceBundleForLanguage(language))) return;
    // English must not stand in: it would keep the next prescribed language from its turn.
    return accept(translateOnlyInto(language, key), source, language);
  };

  for (const language of getPrescribedLanguages(authority)) {
    const text = await lookUp(language, 'using geo-restricted language');
    if (text) return text;
  }
  if (displayAdvisoriesInUiLanguage || !advisoriesLanguageDefault) {
    const text = accept(translate(key as TextKey), 'using UI language');
    if (text) return text;
  }
  if (advisoriesLanguageDefault) return lookUp(advisoriesLanguageDefault, 'using default language of the advisories');
}

/** The reasons for a rating in one line. One that has no text takes up none of the places. */
export async function calculateAdvisoriesText(
  { advisories, authority }: PCRating,
  configuration: PCRatingConfiguration,
  translate: Translate = t,
): Promise<string> {
  const texts: string[] = [];
  for (const code of advisories) {
    const text = await translateAdvisory(code, authority, configuration, translate);
    if (text) texts.push(text);
  }
  return texts.slice(0, configuration.displayProperties.advisoriesMaxNumber).join(advisorySeparator);
}

function getPrescribedLanguages(authority: string): readonly string[] {
  const restrictions = mw.configuration.parentalControlGeoRestrictions;
  if (!restrictions?.enabled) return [];
  return restrictions.localAuthorities?.find((entry) => entry.authority === authority)?.languages ?? [];
}
