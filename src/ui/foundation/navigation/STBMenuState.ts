/** What a screen asks of the big screen's top menu. */
export enum STBMenuState {
  /** Moved out of view. */
  Hidden = 'hidden',
  /** Over a picture. */
  Above = 'above',
  /** Over a page that keeps clear of it. */
  Transparent = 'transparent',
}

export enum STBMenuEvent {
  BackPress = 'backPress',
}
