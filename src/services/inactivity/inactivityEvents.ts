/** Each state is also the event that announces it. */
export enum UserInactivityState {
  Active = 'Active',
  SuspectedInactive = 'SuspectedInactive',
  Inactive = 'Inactive',
}

export type InactivityEvents = Record<UserInactivityState, []>;
