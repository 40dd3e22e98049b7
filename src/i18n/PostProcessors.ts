/** Given to `t` as `postProcess`, one of them changes the case of the translated text. */
export enum PostProcessors {
  ToUpperCase = 'toUpperCase',
  /** The first letter only; the rest stays as it is written. */
  Capitalize = 'capitalize',
  ToLowerCase = 'toLowerCase',
}
