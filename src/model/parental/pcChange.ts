export enum PCChangeStatus {
  /** What is shown stays, but its locks may have changed. */
  NeedRefresh = 0,
  /** Other content may be shown now. */
  NeedChange = 1,
}

type PCSwitches = { readonly isPCEnabled: boolean; readonly showAdultContent: boolean } | null;

/** Having no profile differs from having any. */
export function isProfilePCChanged(from: PCSwitches, to: PCSwitches): boolean {
  if (from?.isPCEnabled !== to?.isPCEnabled) return true;
  return to?.isPCEnabled === true && from?.showAdultContent !== to.showAdultContent;
}
