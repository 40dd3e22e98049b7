/** The list that every record starts with. Lists are replaced, never changed, so thousands of records can share it. */
export const NONE: readonly never[] = [];
