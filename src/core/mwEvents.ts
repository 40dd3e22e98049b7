export enum MWEvent {
  Initialized = 'initialized',
  InitializationFailed = 'initializationFailed',
  RegistrationInitialized = 'registrationInitialized',
  BoInvalidCustomerID = 'boInvalidCustomerID',
  DeviceNotSupported = 'deviceNotSupported',
  AppStateActiveHandled = 'appStateActiveHandled',
}

/** After either of these, every listener on the middleware and its services is gone: subscribe again. */
export enum MWModulesEmitterEvent {
  ReconnectListeners = 'reconnectListeners',
  Reinitialized = 'reinitialized',
}

export enum MWInitializationState {
  NotInitialized = 0,
  InitializationInProgress = 1,
  Initialized = 2,
}
