export enum BigScreenTitlePosition {
  Left = 0,
  Center = 1,
}

export enum BigScreenBackButtonPosition {
  Default = 0,
  Left = 1,
}
