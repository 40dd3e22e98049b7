import { EventEmitter } from '../../../../core/EventEmitter';
import { TopLevelPortalEvent, TopLevelPortalType } from './TopLevelPortalType';

export interface TopLevelPortal {
  readonly type: TopLevelPortalType;
  readonly onTap?: () => void;
  readonly onClose?: () => void;
}

interface Events {
  [TopLevelPortalEvent.Set]: [portal: TopLevelPortal];
  [TopLevelPortalEvent.Change]: [type: TopLevelPortalType];
}

/** Tells the application's root whether the player floats over the screens, fills the window, or does neither. */
export class TopLevelPortalManager extends EventEmitter<Events> {
  private current = TopLevelPortalType.None;

  static getInstance(): TopLevelPortalManager {
    return instance;
  }

  getCurrentPortal(): TopLevelPortalType {
    return this.current;
  }

  displayFloatingPortal(onTap?: () => void, onClose?: () => void): void {
    this.set({ type: TopLevelPortalType.Floating, onTap, onClose });
  }

  displayFullscreenPortal(): void {
    this.set({ type: TopLevelPortalType.Fullscreen });
  }

  hideTopLevelPortal(): void {
    this.set({ type: TopLevelPortalType.None });
  }

  private set(portal: TopLevelPortal): void {
    this.current = portal.type;
    this.notify(TopLevelPortalEvent.Set, portal);
    this.notify(TopLevelPortalEvent.Change, portal.type);
  }
}

const instance = new TopLevelPortalManager();
