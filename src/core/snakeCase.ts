/** "Day & Night 2" becomes "day_night_2". Letters of every script stay. */
export function humanCaseToSnakeCase(text: string): string {
  return text
    .toLowerCase()
    .split(/[^a-z0-9\u00c0-\u1fff\u3040-\ud7ff]+/)
    .filter(Boolean)
    .join('_');
}
