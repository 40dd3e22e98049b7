import type { Translation } from '../../textKeys';

export const cms: Translation['cms'] = {
  home: 'בית',
  mainMenu: 'תפריט ראשי',
};
