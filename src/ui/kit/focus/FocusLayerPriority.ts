/** One scale for focus layers and modals: the highest is drawn on top and has the focus. */
export enum FocusLayerPriority {
  /** The top menu. It takes no part in the stacking, and shares the focus with a top layer that allows it. */
  Static = -100,
  /** What the application draws outside any screen. */
  Root = -10,
  Default = 0,
  Screen = 10,
  ModalLow = 20,
  ModalRegular = 30,
  ModalHigh = 40,
  Emergency = 50,
}
