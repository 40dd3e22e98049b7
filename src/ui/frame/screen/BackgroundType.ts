/** What lies behind a screen of the touch interface. */
export enum BackgroundType {
  AppBackground = 0,
  SplashBackground = 1,
}
