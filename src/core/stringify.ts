/** Any value as a text for an error message. Never throws. The log needs none: it takes the values as they are. */
export function stringify(value: unknown): string {
  if (typeof value !== 'object' || value === null || value instanceof Error) return String(value);
  try {
    return JSON.stringify(value);
  } catch {
    return Object.prototype.toString.call(value);
  }
}
