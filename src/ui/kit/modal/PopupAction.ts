export enum PopupAction {
  NEGATIVE = 'NEGATIVE',
  POSITIVE = 'POSITIVE',
  NEUTRAL = 'NEUTRAL',
}

export const popupDefaultActions = [PopupAction.NEGATIVE, PopupAction.POSITIVE] as const;
export const popupReversedActions = [PopupAction.POSITIVE, PopupAction.NEGATIVE] as const;
export const popupPositiveActions = [PopupAction.POSITIVE] as const;
export const popupNegativeActions = [PopupAction.NEGATIVE] as const;
