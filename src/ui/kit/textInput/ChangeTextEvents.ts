/** What a caller emits on a field's `changeTextEventEmitter`. */
export enum ChangeTextEvents {
  /** The field takes the text as if it had been typed. */
  Change = 'ChangeText',
  /** Empties the field without a call of `onChangeText`. */
  Clear = 'ClearText',
  Blur = 'BlurInput',
}

export interface ChangeTextEventMap {
  [ChangeTextEvents.Change]: [text: string];
  [ChangeTextEvents.Clear]: [];
  [ChangeTextEvents.Blur]: [];
}
