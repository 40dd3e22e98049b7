const LONGEST = 5;

/** Newest first, and each once. A phrase takes the place of the first one that it goes on from. */
export function addToSearchHistory(history: readonly string[], phrase: string): readonly string[] {
  const contained = history.findIndex((earlier) => phrase.includes(earlier));
  return [phrase, ...history.filter((earlier, index) => index !== contained && earlier !== phrase)].slice(0, LONGEST);
}
