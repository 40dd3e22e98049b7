/** Centred directly above the tab bar, and above the cast status bar while that is shown. */
export const bottomTabBarPortalName = 'BottomTabBarPortal';

/** The whole area above the tab bar. It takes no touches. */
export const bottomTabBarBackgroundPortalName = 'BottomTabBarPortalBackground';
