/** The values are what logs and deep-link rules carry. */
export enum AppState {
  Loading = 'loading',
  LoginScreen = 'loginScreen',
  AppError = 'appError',
  Ready = 'ready',
  ForceUpdate = 'forceUpdate',
}
