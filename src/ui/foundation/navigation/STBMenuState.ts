/** What a screen asks of the big screen's top menu. */
export enum STBMenuState {
  /** Moved out of view. */
  Hidden = 'hidden',
  /** Without a background. */
  Above = 'above',
  /** Over the page; in browsers on a backdrop that darkens as the page scrolls. */
  Transparent = 'transparent',
}

export enum STBMenuEvent {
  BackPress = 'backPress',
}
