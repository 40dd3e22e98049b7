import type { Translation } from '../../textKeys';

/** Of the television's touch form. */
export const zapper: Translation['zapper'] = {
  channels: 'ערוצים',
  events: 'תוכניות',
  tvGuide: 'לוח שידורים',
};
