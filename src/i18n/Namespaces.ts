export enum Namespaces {
  /** The shipped texts, with the brand's wording over them, and the operator's over both. */
  Translation = 'translation',
  /** The brand's own texts alone, for callers that want them above the operator's too. */
  Branded = 'branded',
}
