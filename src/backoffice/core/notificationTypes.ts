export enum KELVNotificationType {
  Message = 'Message',
}

export enum KELVMessageType {
  /** An emergency alert. */
  CAP = 'CAP',
  Popup = 'Popup',
}

export enum ActionType {
  New = 'New',
  Update = 'Update',
  Cancel = 'Cancel',
}
