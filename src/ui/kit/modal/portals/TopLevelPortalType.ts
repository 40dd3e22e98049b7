/** Lies over the screens and their menu, and under every popup. */
export const topLevelPortalName = 'TopLevelPortal';

export enum TopLevelPortalType {
  None = 'NONE',
  Floating = 'FLOATING',
  Fullscreen = 'FULLSCREEN',
}

export enum TopLevelPortalEvent {
  Change = 'Change',
}
