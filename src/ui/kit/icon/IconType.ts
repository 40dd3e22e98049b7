export enum IconType {
  BackArrow = 'back_arrow',
  ChevronBack = 'icon_chevron_back',
  ChevronDown = 'icon_chevron_down',
  ChevronForward = 'icon_chevron_forward',
  ChevronUp = 'icon_chevron_up',
  ErrorInternetConnection = 'icon_error_internet_connection',
  ErrorUnknown = 'icon_error_unknown',
  Film = 'icon_film',
  Lock = 'icon_lock',
  MenuLogout = 'logout',
  Tv = 'icon_tv',
  WarningCircle = 'icon_warning_circle',
}
