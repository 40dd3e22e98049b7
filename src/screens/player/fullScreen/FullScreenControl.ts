import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { isFullScreenModeSupported } from '../../../platform/capabilities';
import { isMobile } from '../../../platform/flags';

export interface FullScreenState {
  /** A screen in front wants it, and the browser can do it. */
  readonly enabled: boolean;
  readonly fullScreenModeActive: boolean;
}

const OFF: FullScreenState = { enabled: false, fullScreenModeActive: false };

const logRefusal = (error: unknown) => Log.info('FullScreenControl', 'The browser refused', error);

/** The browser's mode in which a page has the whole display. Only the browser's event says whether it is on. */
export class FullScreenControl extends EventEmitter<{ change: [] }> {
  private state = OFF;
  private wishes = 0;

  constructor(private readonly isSupported = isFullScreenModeSupported) {
    super();
  }

  readonly getState = (): FullScreenState => this.state;

  /** Until the answered function is called, which also leaves the mode. */
  enable(): () => void {
    if (!this.isSupported) return () => {};
    this.wishes += 1;
    if (this.wishes === 1) {
      document.addEventListener('fullscreenchange', this.follow);
      this.follow();
    }
    let isWished = true;
    return () => {
      if (!isWished) return;
      isWished = false;
      this.wishes -= 1;
      if (this.wishes > 0) return;
      this.exitFullScreenMode();
      document.removeEventListener('fullscreenchange', this.follow);
      this.setState(OFF);
    };
  }

  readonly enterFullScreenMode = (): void => {
    const { enabled, fullScreenModeActive } = this.state;
    if (!enabled || fullScreenModeActive) return;
    document.body.requestFullscreen().then(turnToLandscape).catch(logRefusal);
  };

  readonly exitFullScreenMode = (): void => {
    const { enabled, fullScreenModeActive } = this.state;
    if (enabled && fullScreenModeActive) document.exitFullscreen().catch(logRefusal);
  };

  readonly toggleFullScreenMode = (): void => {
    if (this.state.fullScreenModeActive) this.exitFullScreenMode();
    else this.enterFullScreenMode();
  };

  private readonly follow = (): void => {
    this.setState({ enabled: true, fullScreenModeActive: Boolean(document.fullscreenElement) });
  };

  private setState(state: FullScreenState): void {
    this.state = state;
    this.notify('change');
  }
}

/** A phone's picture is large only sideways. The browser lets it be turned in this mode alone, and back at its end. */
async function turnToLandscape(): Promise<void> {
  const { orientation } = screen as { orientation?: { lock?: (orientation: string) => Promise<void> } };
  if (isMobile) await orientation?.lock?.('landscape');
}

export const fullScreenControl = new FullScreenControl();
