export enum NavigationFocusState {
  IsFocused = 'isFocused',
  IsBlurred = 'isBlurred',
}
