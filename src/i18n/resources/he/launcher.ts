import type { Translation } from '../../textKeys';

export const launcher: Translation['launcher'] = {
  notifications: {
    headline: 'התראות',
    dismissAll: 'ניקוי הכול',
    new: 'חדשות',
    old: 'קודמות',
    dismiss: 'הסרה',
    empty: 'אין התראות',
    emptyHint: 'הודעות מהמכשיר ומהאפליקציות שבו יופיעו כאן.',
  },
};

export const appsGames: Translation['appsGames'] = {
  apps: 'אפליקציות',
  games: 'משחקים',
};
