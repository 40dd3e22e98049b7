export const keyboardApi = {
  /** A text field is being edited; on a television or a phone its keyboard is open. */
  isKeyboardFocused: (): boolean => document.activeElement instanceof HTMLInputElement,
};
