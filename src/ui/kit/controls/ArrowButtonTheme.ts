export enum ArrowButtonTheme {
  Primary = 'primary',
  Secondary = 'secondary',
}

/** As read: both are mirrored in a right-to-left layout. */
export enum ArrowButtonType {
  Left = 'left',
  Right = 'right',
}
