import { EventEmitter } from '../../../core/EventEmitter';

export enum KeyboardEventType {
  DidHide = 'keyboardDidHide',
}

export function isTextField(element: unknown): boolean {
  return element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement;
}

/** A browser opens the on-screen keyboard with the focus of a text field, and closes it when that ends. */
class KeyboardApi extends EventEmitter<Record<KeyboardEventType, []>> {
  private hasInputFocus = false;

  constructor() {
    super({
      onAnyListeners: () => this.watch('addEventListener'),
      onNoListeners: () => this.watch('removeEventListener'),
    });
  }

  /** A text field is being edited; on a television or a phone its keyboard is open. */
  readonly isKeyboardFocused = (): boolean => isTextField(document.activeElement);

  isInputFocused(): boolean {
    return this.hasInputFocus;
  }

  /** For the kit's text input alone. */
  setInputFocused(isFocused: boolean): void {
    this.hasInputFocus = isFocused;
  }

  private watch(method: 'addEventListener' | 'removeEventListener'): void {
    document[method]('focusout', this.onFocusOut);
    document[method]('keyboardStateChange', this.onStateChange);
  }

  private readonly onFocusOut = (event: Event): void => {
    const { target, relatedTarget } = event as FocusEvent;
    if (isTextField(target) && !isTextField(relatedTarget)) this.notify(KeyboardEventType.DidHide);
  };

  /** webOS can close its keyboard and leave the focus in the field. */
  private readonly onStateChange = (event: Event): void => {
    const { detail } = event as CustomEvent<{ visibility?: boolean } | null>;
    if (detail?.visibility === false) this.notify(KeyboardEventType.DidHide);
  };
}

export const keyboardApi = new KeyboardApi();
