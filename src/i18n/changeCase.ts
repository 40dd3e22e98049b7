import { PostProcessors } from './PostProcessors';

export function changeCase(text: string, change: PostProcessors, language: string): string {
  // The engine throws on a malformed tag such as "pt_BR", and only the language itself has rules of case.
  const rules = /^[a-z]{2,3}/i.exec(language)?.[0];
  if (change === PostProcessors.ToLowerCase) return text.toLocaleLowerCase(rules);
  if (change === PostProcessors.ToUpperCase) return text.toLocaleUpperCase(rules);
  const first = text.charAt(0);
  // By Greek rules capitals lose their accents, which is right only where all letters are capitals.
  return (rules === 'el' ? first.toUpperCase() : first.toLocaleUpperCase(rules)) + text.slice(1);
}
