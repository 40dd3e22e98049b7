/** "News 24 HD" becomes "News24HD". */
export function humanCaseToOneWord(text: string): string {
  return text.replace(/[^a-zA-Z0-9\u00c0-\u1fff\u3040-\ud7ff]+/g, '');
}

/**
 * Leaves the rest as it is: "HDReady" becomes "hDReady".
 */
export function lowerFirst(text: string): string {
  return text.charAt(0).toLowerCase() + text.slice(1);
}

/**
 * A `String` object does not pass, only a primitive.
 */
export function isString(value: unknown): value is string {
  return typeof value === 'string';
}
