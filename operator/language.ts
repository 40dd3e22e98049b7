/** The operator's own texts and titles come in these. */
export const LANGUAGES = ['en', 'he'] as const;

/** The clients know more than the operator does: what it words itself is in English then. */
export const INTERFACE_LANGUAGES = [...LANGUAGES, 'de', 'el', 'es', 'fr', 'it', 'nl', 'pt', 'ru'];

export type Language = (typeof LANGUAGES)[number];

export type Text = Readonly<Record<Language, string>>;

export function text(en: string, he: string): Text {
  return { en, he };
}

export function inEachLanguage(write: (language: Language) => string): Text {
  return text(write('en'), write('he'));
}

export function isRightToLeft(language: Language): boolean {
  return language === 'he';
}
