export const LANGUAGES = ['en', 'he'] as const;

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
