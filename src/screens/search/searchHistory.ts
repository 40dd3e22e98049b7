const LONGEST = 5;

/** Newest first. A phrase takes the place of the first one that it goes on from. */
export function addToSearchHistory(history: readonly string[], phrase: string): readonly string[] {
  const contained = history.findIndex((earlier) => phrase.includes(earlier));
  return [phrase, ...history.filter((_, index) => index !== contained)].slice(0, LONGEST);
}
