/** `Floating` and `Fullscreen` are also the names of their outlets, and of the player view's locations. */
export enum TopLevelPortalType {
  None = 'NONE',
  Floating = 'FLOATING',
  Fullscreen = 'FULLSCREEN',
}

export enum TopLevelPortalEvent {
  Set = 'Set',
  Change = 'Change',
}
