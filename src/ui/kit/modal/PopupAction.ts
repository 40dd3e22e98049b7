export enum PopupAction {
  NEGATIVE = 'NEGATIVE',
  POSITIVE = 'POSITIVE',
  NEUTRAL = 'NEUTRAL',
}

/** For a question whose harmless answer is no: that one has the focus. */
export const popupDefaultActions = [PopupAction.NEGATIVE, PopupAction.POSITIVE] as const;
export const popupReversedActions = [PopupAction.POSITIVE, PopupAction.NEGATIVE] as const;
export const popupPositiveActions = [PopupAction.POSITIVE] as const;
export const popupNegativeActions = [PopupAction.NEGATIVE] as const;
