import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { isFullScreenModeSupported } from '../../../platform/capabilities';
import { isMobile, isPhone } from '../../../platform/flags';
import { setPageTurned } from '../../../ui/foundation/pageTurn';
import './turnedPage.css';

export interface FullScreenState {
  /** A screen in front wants it, and the browser can do it. */
  readonly enabled: boolean;
  readonly fullScreenModeActive: boolean;
}

const OFF: FullScreenState = { enabled: false, fullScreenModeActive: false };

const logRefusal = (error: unknown) => Log.info('FullScreenControl', 'The browser refused', error);

/**
 * The browser's mode in which a page has the whole display. Only the browser's event says whether it is on. Where a phone's
 * browser lacks the mode, the page turns alone.
 */
export class FullScreenControl extends EventEmitter<{ change: [] }> {
  private state = OFF;
  private wishes = 0;

  constructor(
    private readonly isSupported = isFullScreenModeSupported,
    private readonly isTurnable = isPhone,
  ) {
    super();
  }

  readonly getState = (): FullScreenState => this.state;

  /** Until the answered function is called, which also leaves the mode. */
  enable(): () => void {
    if (!this.isSupported && !this.isTurnable) return () => {};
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
      // Nobody hears when the browser has left the mode.
      setPageTurned(false);
      this.setState(OFF);
    };
  }

  readonly enterFullScreenMode = (): void => {
    const { enabled, fullScreenModeActive } = this.state;
    if (!enabled || fullScreenModeActive) return;
    if (this.isSupported) document.body.requestFullscreen().then(this.turnToLandscape).catch(logRefusal);
    else this.turn(true);
  };

  readonly exitFullScreenMode = (): void => {
    const { enabled, fullScreenModeActive } = this.state;
    if (!enabled || !fullScreenModeActive) return;
    if (this.isSupported) document.exitFullscreen().catch(logRefusal);
    else this.turn(false);
  };

  readonly toggleFullScreenMode = (): void => {
    if (this.state.fullScreenModeActive) this.exitFullScreenMode();
    else this.enterFullScreenMode();
  };

  private readonly follow = (): void => {
    const fullScreenModeActive = Boolean(document.fullscreenElement);
    if (!fullScreenModeActive) setPageTurned(false);
    this.setState({ enabled: true, fullScreenModeActive });
  };

  private turn(isSideways: boolean): void {
    setPageTurned(isSideways);
    this.setState({ enabled: true, fullScreenModeActive: isSideways });
  }

  /** A phone's picture is large only sideways. Some browsers let their window be turned in this mode, others never. */
  private readonly turnToLandscape = async (): Promise<void> => {
    const { orientation } = screen as { orientation?: { lock?: (orientation: string) => Promise<void> } };
    if (isMobile) await orientation?.lock?.('landscape').catch(logRefusal);
    // The screen may have been left before the browser was ready.
    if (!this.state.enabled) await document.exitFullscreen();
    else if (this.isTurnable && document.fullscreenElement) setPageTurned(true);
  };

  private setState(state: FullScreenState): void {
    this.state = state;
    this.notify('change');
  }
}

export const fullScreenControl = new FullScreenControl();
