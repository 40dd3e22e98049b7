import type { NativeActionEmitter } from './nativeActionEmitter';
import { KeyState, NativeActions } from './nativeActions';

const BACKSPACE = 8;

/** By key code, because televisions give their own keys no name. */
const ACTIONS: Readonly<Record<number, NativeActions>> = {
  37: NativeActions.Left,
  38: NativeActions.Up,
  39: NativeActions.Right,
  40: NativeActions.Down,
  13: NativeActions.Ok,
  27: NativeActions.Back,
  [BACKSPACE]: NativeActions.Back, // also the Back key of Vidaa
  461: NativeActions.Back, // webOS
  10009: NativeActions.Back, // Tizen
  33: NativeActions.PageUp,
  34: NativeActions.PageDown,
  427: NativeActions.PageUp, // the channel keys of Tizen and Vidaa
  428: NativeActions.PageDown,
};

/** Backspace, Enter, Left and Right. */
const EDITING_KEYS = [BACKSPACE, 13, 37, 39];

export type KeyEvent = Pick<KeyboardEvent, 'keyCode' | 'repeat' | 'altKey' | 'ctrlKey' | 'metaKey' | 'preventDefault'>;

export interface RemoteKeysEnvironment {
  requestFrame(callback: () => void): void;
  isEditingText(): boolean;
}

/** Turns the browser's key events into native actions. */
export class RemoteKeys {
  private readonly heldKeys = new Set<number>();
  private isFramePending = false;

  constructor(
    private readonly emitter: NativeActionEmitter,
    private readonly environment: RemoteKeysEnvironment,
  ) {}

  readonly onKeyDown = (event: KeyEvent): void => {
    const action = ACTIONS[event.keyCode];
    if (!action || event.altKey || event.ctrlKey || event.metaKey) return;
    if (EDITING_KEYS.includes(event.keyCode) && this.environment.isEditingText()) return;
    event.preventDefault();

    // Older televisions never set `repeat`.
    const isRepeat = event.repeat || this.heldKeys.has(event.keyCode);
    // Repeats that queued up behind a slow frame would go on moving long after the key is released.
    if (isRepeat && this.isFramePending) return;
    if (!event.repeat) this.heldKeys.add(event.keyCode);
    this.waitForFrame();
    this.emitter.pushNativeAction(action, KeyState.KeyDown, isRepeat);
  };

  readonly onKeyUp = (event: KeyEvent): void => {
    const action = ACTIONS[event.keyCode];
    // The Enter that submitted a form must not also press whatever has the focus by the time it is released.
    if (!action || !this.heldKeys.delete(event.keyCode)) return;
    event.preventDefault();
    this.emitter.pushNativeAction(action, KeyState.KeyUp);
  };

  /** The release of a key never arrives once the window has lost the keyboard. */
  readonly onBlur = (): void => {
    this.heldKeys.clear();
  };

  private waitForFrame(): void {
    if (this.isFramePending) return;
    this.isFramePending = true;
    this.environment.requestFrame(() => {
      this.isFramePending = false;
    });
  }
}
