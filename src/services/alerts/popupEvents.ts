export enum PopupNotificationsEvent {
  Update = 'PopupNotificationsEventUpdate',
}

export interface OperatorPopup {
  readonly id: string;
  readonly content: {
    readonly title?: string;
    /** HTML from outside: only for a renderer that runs no script, and opens links through `mw.system`. */
    readonly message?: string;
  };
}

export type PopupNotificationsEvents = Record<PopupNotificationsEvent, [popup: OperatorPopup]>;
