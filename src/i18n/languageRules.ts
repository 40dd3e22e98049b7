import type { TextDirection } from './locale';

/** The oldest engines can't tell a language's direction themselves. */
const RIGHT_TO_LEFT = /^(ar|ckb|dv|fa|he|iw|ji|prs|ps|sd|ug|ur|yi)([-_]|$)|[-_]arab/i;

const pluralRules = new Map<string, Intl.PluralRules>();

export function directionOf(language: string): TextDirection {
  return RIGHT_TO_LEFT.test(language) ? 'rtl' : 'ltr';
}

/** "pt" of "pt-BR" or "pt_BR". */
export function withoutRegion(language: string): string {
  return language.replace(/[-_].*/, '');
}

export function pluralFormOf(count: number, language: string): Intl.LDMLPluralRule {
  const rules = pluralRules.get(language) ?? new Intl.PluralRules(withoutRegion(language));
  pluralRules.set(language, rules);
  return rules.select(count);
}
