/** With a thumb's room on both sides of the logos. */
export const channelsListWidth = 96;
