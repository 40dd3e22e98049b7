import type { Translation } from '../../textKeys';

export const sportEvent: Translation['sportEvent'] = {
  failed: 'אי אפשר לטעון את המשחקים',
  filter: {
    allTeams: 'כל הקבוצות',
    filterBy: 'קבוצות',
    noData: 'אין משחקים בימים האלה',
    reset: 'הצגת כל המשחקים',
  },
};
