const FIRST_LETTER = 0x1f1e6 - 'A'.charCodeAt(0);

/** Of a country's code of two letters, which a font without flags shows instead. */
export function getEmojiFlag(countryCode: string): string {
  if (!/^[a-z]{2}$/i.test(countryCode)) return '';
  return countryCode.toUpperCase().replace(/./g, (letter) => String.fromCodePoint(FIRST_LETTER + letter.charCodeAt(0)));
}
