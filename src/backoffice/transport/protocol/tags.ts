/**
 * Splits texts into keys and values and reads a value as text, number or flag. The lookups for
 * numbers and flags go through the one for text, so all three take the first key that begins with
 * the name.
 */
export interface Tag {
  readonly key: string;
  readonly value?: string;
}

/** A text is "key:value", and the key may hold colons of its own. */
export function tagsFromJson(texts: readonly string[]): Tag[] {
  return texts.map((text) => {
    const colon = text.lastIndexOf(':');
    return colon < 0 ? { key: text } : { key: text.slice(0, colon), value: text.slice(colon + 1) };
  });
}

export function findTagValueAsString(tags: readonly Tag[], keyPrefix: string, fallback: string): string {
  // An empty value counts as none.
  return tags.find(({ key }) => key.startsWith(keyPrefix))?.value || fallback;
}

export function findTagValueAsNumber(tags: readonly Tag[], keyPrefix: string, fallback: number): number {
  // The empty fallback parses to NaN; "2.5rem" gives 2.5.
  const value = Number.parseFloat(findTagValueAsString(tags, keyPrefix, ''));
  return Number.isNaN(value) ? fallback : value;
}

export function findTagValueAsBoolean(tags: readonly Tag[], keyPrefix: string): boolean {
  return findTagValueAsString(tags, keyPrefix, 'false').toLowerCase() === 'true';
}
