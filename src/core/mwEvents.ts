/*
 * Ties each event name to the tuple of arguments its listeners take, so that an emitter typed by
 * these maps can have both ends checked by the compiler. Only the enums exist at run time.
 */
import type { MWError } from './errors';

export enum MWEvent {
  Initialized = 'initialized',
  InitializationFailed = 'initializationFailed',
  RegistrationInitialized = 'registrationInitialized',
  BoInvalidCustomerID = 'boInvalidCustomerID',
  DeviceNotSupported = 'deviceNotSupported',
  AppStateActiveHandled = 'appStateActiveHandled',
}

export interface MWEvents {
  [MWEvent.Initialized]: [];
  [MWEvent.InitializationFailed]: [error: MWError];
  [MWEvent.RegistrationInitialized]: [];
  [MWEvent.BoInvalidCustomerID]: [error: MWError];
  [MWEvent.DeviceNotSupported]: [];
  /**
   * The element is optional, so a listener must also cope with getting no `renewal` at all.
   */
  [MWEvent.AppStateActiveHandled]: [renewal?: { readonly renewed: boolean }];
}

/** After either of these, every listener on the middleware and its services is gone: subscribe again. */
export enum MWModulesEmitterEvent {
  ReconnectListeners = 'reconnectListeners',
  Reinitialized = 'reinitialized',
}

export type MWModulesEmitterEvents = Record<MWModulesEmitterEvent, []>;

export enum MWInitializationState {
  NotInitialized = 0,
  InitializationInProgress = 1,
  Initialized = 2,
}
