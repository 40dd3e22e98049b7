/** The values are what logs and deep-link rules carry. */
export enum AppState {
  Loading = 'loading',
  LoadingUILanguageChange = 'loadingUILanguageChange',
  LoadingProfileChange = 'loadingProfileChange',
  /** A launcher gives its device time to start. */
  DelayStartup = 'delayStartup',
  LoginScreen = 'loginScreen',
  /** The sign-in service asks for something more. */
  LoginCustomStep = 'loginCustomStep',
  Consents = 'Consents',
  AppError = 'appError',
  Ready = 'ready',
  RenewSubscription = 'renewSubscription',
  /** Final: only a newer version gets past it. */
  ForceUpdate = 'forceUpdate',
}
