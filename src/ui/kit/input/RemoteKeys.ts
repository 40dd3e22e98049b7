import { isVidaa } from '../../../platform/flags';
import { BACKSPACE, findAction, isEditingKey } from './keyCodes';
import type { NativeActionEmitter } from './nativeActionEmitter';
import { KeyState, NativeActions } from './nativeActions';

export type KeyEvent = Pick<
  KeyboardEvent,
  'keyCode' | 'key' | 'repeat' | 'altKey' | 'ctrlKey' | 'metaKey' | 'preventDefault' | 'stopPropagation'
>;

export interface RemoteKeysEnvironment {
  requestFrame(callback: () => void): void;
  isEditingText(): boolean;
  /** Among which Up and Down move. */
  isEditingLines(): boolean;
}

/** Turns the browser's key events into native actions. */
export class RemoteKeys {
  private readonly heldKeys = new Map<number | string, NativeActions>();
  private isFramePending = false;

  constructor(
    private readonly emitter: NativeActionEmitter,
    private readonly environment: RemoteKeysEnvironment,
  ) {}

  readonly onKeyDown = (event: KeyEvent): void => {
    const id = event.keyCode || event.key;
    const action = this.heldKeys.get(id) ?? this.findAction(event);
    if (action === undefined || event.altKey || event.ctrlKey || event.metaKey) return;
    const { isEditingText, isEditingLines } = this.environment;
    if (isEditingKey(event.keyCode) && isEditingText()) return;
    if ((action === NativeActions.Up || action === NativeActions.Down) && isEditingLines()) return;
    event.preventDefault();
    // React would look for handlers on the way to the focused element, at each repeat.
    event.stopPropagation();

    // Older televisions never set `repeat`.
    const isRepeat = event.repeat || this.heldKeys.has(id);
    // Repeats that queued up behind a slow frame would go on moving long after the key is released.
    if (isRepeat && this.isFramePending) return;
    if (!event.repeat) this.heldKeys.set(id, action);
    this.waitForFrame();
    this.emitter.pushNativeAction(action, KeyState.KeyDown, isRepeat);
  };

  readonly onKeyUp = (event: KeyEvent): void => {
    const id = event.keyCode || event.key;
    const action = this.heldKeys.get(id);
    // The Enter that submitted a form must not also press whatever has the focus by the time it is released.
    if (action === undefined) return;
    this.heldKeys.delete(id);
    event.preventDefault();
    this.emitter.pushNativeAction(action, KeyState.KeyUp);
  };

  /** The release of a key never arrives once the window has lost the keyboard. */
  readonly onBlur = (): void => {
    this.heldKeys.clear();
  };

  /** A keyboard's Backspace deletes where somebody listens for that, and goes back everywhere else. */
  private findAction(event: KeyEvent): NativeActions | undefined {
    const deletes = event.keyCode === BACKSPACE && !isVidaa && this.emitter.hasListeners(NativeActions.Backspace);
    return deletes ? NativeActions.Backspace : findAction(event);
  }

  private waitForFrame(): void {
    if (this.isFramePending) return;
    this.isFramePending = true;
    this.environment.requestFrame(() => {
      this.isFramePending = false;
    });
  }
}
