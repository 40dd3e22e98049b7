const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** Letters and digits that can't be guessed, so that the text may serve as a token and needs no encoding. */
export function getRandomString(length: number): string {
  const draws = crypto.getRandomValues(new Uint32Array(length));
  return Array.from(draws, (draw) => ALPHABET.charAt(draw % ALPHABET.length)).join('');
}

export function randomBetween(low: number, high: number): number {
  return low + Math.random() * (high - low);
}

/** A copy in which every order is as likely as any other. */
export function shuffled<Item>(items: readonly Item[]): Item[] {
  const result: Item[] = [];
  for (const item of items) result.splice(Math.floor(Math.random() * (result.length + 1)), 0, item);
  return result;
}
