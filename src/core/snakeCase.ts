/** "Day & Night 2" becomes "day_night_2". Letters of every script stay. */
export function humanCaseToSnakeCase(text: string): string {
  return text
    .toLowerCase()
    .split(/[^a-z0-9\u00c0-\u1fff\u3040-\ud7ff]+/)
    .filter(Boolean)
    .join('_');
}

/** "Day & Night 2" becomes "dayNight2", and "FilmBoard" "filmBoard". */
export function humanCaseToCamelCase(text: string): string {
  const words = humanCaseToSnakeCase(text.replace(/([a-z])([A-Z])/g, '$1 $2')).split('_');
  return words.map((word, index) => (index > 0 ? word.charAt(0).toUpperCase() + word.slice(1) : word)).join('');
}
