import { EventEmitter } from '../../../../core/EventEmitter';
import { TopLevelPortalEvent, TopLevelPortalType } from './TopLevelPortalType';

interface Events {
  [TopLevelPortalEvent.Change]: [type: TopLevelPortalType];
}

/** Tells whether the television's picture floats over the screens, fills the window, or does neither. */
export class TopLevelPortalManager extends EventEmitter<Events> {
  private current = TopLevelPortalType.None;

  static getInstance(): TopLevelPortalManager {
    return instance;
  }

  getCurrentPortal(): TopLevelPortalType {
    return this.current;
  }

  displayFloatingPortal(): void {
    this.set(TopLevelPortalType.Floating);
  }

  displayFullscreenPortal(): void {
    this.set(TopLevelPortalType.Fullscreen);
  }

  /** Ends a floating picture, and what it plays. */
  hideTopLevelPortal(): void {
    this.set(TopLevelPortalType.None);
  }

  private set(type: TopLevelPortalType): void {
    if (type === this.current) return;
    this.current = type;
    this.notify(TopLevelPortalEvent.Change, type);
  }
}

const instance = new TopLevelPortalManager();
