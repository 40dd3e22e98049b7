/** Background colours by rating authority, in lower case, and by rating. */
export type RatingColors = Readonly<Record<string, Readonly<Record<string, string>>>>;

/** The Brazilian rating system prescribes these. */
const djctqRestrictedColors = {
  green: '#00a650',
  lightBlue: '#0095da',
  yellow: '#fbc115',
  orange: '#f58320',
  red: '#ec1d24',
  black: '#000000',
} as const;

const { green, lightBlue, yellow, orange, red, black } = djctqRestrictedColors;

export const djctqParentalRatingColors: RatingColors[string] = {
  L: green,
  AL: green,
  10: lightBlue,
  A10: lightBlue,
  12: yellow,
  A12: yellow,
  14: orange,
  A14: orange,
  16: red,
  A16: red,
  18: black,
  A18: black,
};
