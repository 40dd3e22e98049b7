/** How long a screen is held back for the operator's look or wording. What comes later is applied when it comes. */
export const CMS_PATIENCE_MS = 1500;
