import { createLineUp } from '../operator/catalogue/lineUp';

/** The start of the line-up. The operator streams the first and every other one as HLS, the rest as DASH. */
export const ZAPPED_CHANNELS = createLineUp(5);
