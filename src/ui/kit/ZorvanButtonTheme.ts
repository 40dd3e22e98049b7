export enum ZorvanButtonTheme {
  Primary = 'primary',
  Secondary = 'secondary',
  /** Always looks focused: the main action of the touch interface. */
  Quinary = 'quinary',
  /** Round, and draws no text; `text` is what a screen reader says. */
  Icon = 'icon',
}
