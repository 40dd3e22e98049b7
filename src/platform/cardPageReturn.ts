const RETURN_PAGE = /\/(success|cancel|error)$/;

export interface CardPageOutcome {
  readonly result: string;
  readonly params: URLSearchParams;
}

/** What a provider's page for a new card puts before the name of its outcome. */
export function getCardPagePrefix(): string {
  return `${location.origin}${location.pathname}`.replace(/\/$/, '');
}

/** Nothing while the window shows the provider's page, or none yet. */
export function readCardPageReturn(window: Window): CardPageOutcome | undefined {
  try {
    const { origin, pathname, search } = window.location;
    const [, result] = RETURN_PAGE.exec(pathname) ?? [];
    return result && origin === location.origin ? { result, params: new URLSearchParams(search) } : undefined;
  } catch {
    // Of another origin nothing may be read.
    return undefined;
  }
}

/** This window is only the frame in which such a page has ended: the application in the outer one reads its address. */
export function isCardPageReturn(): boolean {
  return window.parent !== window && readCardPageReturn(window) !== undefined;
}
