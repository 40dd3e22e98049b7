// Numbers, so that they are no item's key.
export const SEALING_KEY = 0;
export const OWNER_KEY = 1;
export const LEAVING_KEY = 2;
