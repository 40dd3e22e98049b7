/** How the addresses end to which a provider's page for a new card returns. */
export const CARD_PAGE_RETURN = /\/(success|cancel|error)$/;

/** This window is only the frame in which such a page has ended: the application around it reads the address. */
export const isCardPageReturn = () => Boolean(window.frameElement) && CARD_PAGE_RETURN.test(location.pathname);
