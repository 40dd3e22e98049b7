/** Background colours by rating authority, in lower case, and by rating. */
export type RatingColors = Readonly<Record<string, Readonly<Record<string, string>>>>;
