export enum DurationTranslationType {
  /** "1 h 5 min" */
  Short = 'Short',
  /** "1 hour 5 minutes" */
  Long = 'Long',
}
