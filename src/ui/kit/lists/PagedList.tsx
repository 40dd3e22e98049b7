import { memo } from 'react';
import { isMobile } from '../../../platform/flags';
import { PagedListGrosso } from './paged/PagedListGrosso';
import { PagedListPiccolo } from './paged/PagedListPiccolo';

/** A short row of equal tiles, of which a fixed number are in sight, over its page dots. */
export const PagedList = memo(isMobile ? PagedListPiccolo : PagedListGrosso) as typeof PagedListGrosso;
