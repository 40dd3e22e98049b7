/** From the bottom to the top: whatever lies on top is asked first, and of equals the one that came last. */
export enum BackLayer {
  /** The application itself, or the popup that is around all the rest. */
  Base,
  Tabs,
  Stack,
  Frame,
  Screen,
  /** What covers the screens without being a popup, such as the top menu while it has the focus. */
  Cover,
}
