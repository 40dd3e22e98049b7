import type { Translation } from '../../textKeys';

export const reels: Translation['reels'] = {
  failed: 'לא הצלחנו לטעון את הרילס',
  noData: 'עדיין אין כאן רילס',
  shareMessage: 'כדאי לראות: ״{{reelTitle}}״',
};
