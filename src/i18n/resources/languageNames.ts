export type LanguageNames = ReadonlyMap<string, string>;

const tables = new Map<string, () => Promise<{ names: string }>>([
  ['de', () => import('./languageNames/de')],
  ['el', () => import('./languageNames/el')],
  ['en', () => import('./languageNames/en')],
  ['es', () => import('./languageNames/es')],
  ['fr', () => import('./languageNames/fr')],
  ['he', () => import('./languageNames/he')],
  ['it', () => import('./languageNames/it')],
  ['nl', () => import('./languageNames/nl')],
  ['pt', () => import('./languageNames/pt')],
  ['ru', () => import('./languageNames/ru')],
]);

/**
 * What a language of the interface calls all the others, by their two-letter codes. Browsers leave out the rare ones,
 * and those from before 2020 know none.
 */
export async function loadLanguageNames(language: string): Promise<LanguageNames> {
  const load = tables.get(language) ?? (() => import('./languageNames/en'));
  const { names } = await load();
  const entries = names.trim().split(/,\s/);
  return new Map(entries.map((entry) => [entry.slice(0, 2), entry.slice(3)]));
}
