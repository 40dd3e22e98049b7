export enum ToastPosition {
  Top = 'top',
  Bottom = 'bottom',
}
