/** In place of a time that isn't known. */
export const EMPTY_TIME = '--:--';

/** A day such as a first air date, which is the same one in every time zone. Empty for a text that is no date. */
export function formatUTCDateString(text: string, language: string): string {
  // Without a zone, a date with a time would be read as local.
  const date = new Date(/T[\d:.]+$/.test(text) ? `${text}Z` : text);
  if (Number.isNaN(date.getTime())) return '';
  const format: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'long', day: 'numeric', timeZone: 'UTC' };
  return date.toLocaleDateString(language.replace('_', '-'), format);
}
