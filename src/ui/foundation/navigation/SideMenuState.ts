export enum SideMenuState {
  Expanded = 'expanded',
  Collapsed = 'collapsed',
}
