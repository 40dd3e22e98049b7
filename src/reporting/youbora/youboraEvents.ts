/**
 * The names under which events reach Youbora, the kinds they are marked with, and the shape in
 * which the describing functions hand them to the reporter.
 */
export enum YouboraEventName {
  ZorvanError = 'zorvanError',
  SearchTry = 'INAPP_SEARCH_TRY',
  SearchResult = 'INAPP_SEARCH_RESULT',
  SearchResultTry = 'INAPP_SEARCH_RESULT_TRY',
  ErrorSearchBackend = 'ERR_SEARCH_BACKEND',
  ErrorUI = 'ERR_UI',
  ErrorHeartbeatBackend = 'ERR_HEARTBEAT_BACKEND',
  ExternalAppOpenTry = '3RD_APP_OPEN_TRY',
  PurchaseTry = 'INAPP_PURCHASE_TRY',
  PurchaseResult = 'INAPP_PURCHASE_RESULT',
  ErrorPurchaseBackend = 'ERR_PURCHASE_BACKEND',
}

/** The parameter `type`. */
export enum YouboraEventType {
  UserAction = 'USER_ACTION',
  UserActionResult = 'USER_ACTION_RESULT',
  BackendError = 'BACKEND_ERROR',
  UIError = 'UI_ERROR',
}

/**
 * Texts and numbers travel apart, so a number among `params` has to be turned into text. The
 * reporter replaces missing `values` with an empty object.
 */
export interface YouboraEvent {
  readonly name: YouboraEventName;
  readonly params: Readonly<Record<string, string>>;
  readonly values?: Readonly<Record<string, number>>;
}
