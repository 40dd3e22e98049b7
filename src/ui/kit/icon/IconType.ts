export enum IconType {
  BackArrow = 'back_arrow',
  ChevronDown = 'icon_chevron_down',
  ChevronUp = 'icon_chevron_up',
  ErrorInternetConnection = 'icon_error_internet_connection',
  ErrorUnknown = 'icon_error_unknown',
  Exit = 'icon_x',
  Lock = 'icon_lock',
  MenuLogout = 'logout',
  Tv = 'icon_tv',
  WarningCircle = 'icon_warning_circle',
}
