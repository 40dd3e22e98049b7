export enum PopupAction {
  NEGATIVE = 'NEGATIVE',
  POSITIVE = 'POSITIVE',
}
