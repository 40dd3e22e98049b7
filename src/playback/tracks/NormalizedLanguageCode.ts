/** What a track may name in place of a language. */
export enum NormalizedLanguageCode {
  /** The stream's own language. */
  Auto = 'auto',
  /** Undetermined. */
  Und = 'und',
  Empty = '',
  /** The entry that turns subtitles off. */
  Off = 'off',
  Teletext = 'teletext',
}
