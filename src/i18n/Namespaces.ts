export enum Namespaces {
  /** The shipped texts, with the operator's wording over them. */
  Translation = 'translation',
  /** The brand's own texts, for callers that ask for them first. */
  Branded = 'branded',
}
