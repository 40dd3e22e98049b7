import type { Translated } from '../../../textKeys';
import type { parental as english } from '../../en/settings/parental';

export const parental: Translated<typeof english> = {
  blockedContent: {
    title: 'תכנים נעולים',
  },
  parentalControl: {
    allow: 'לאפשר',
    allowAdultContent: 'הצגת תוכן למבוגרים',
    authorityDescription: 'הסיווג הגבוה ביותר המותר ({{authority}})',
    parentalControl: 'בקרת הורים',
    protectAdultContent: 'נעילת תוכן למבוגרים',
    requestPin: 'לבקש קוד',
    select: 'בחירה',
    unratedMovies: 'סרטים ללא סיווג',
    unratedTvShows: 'תוכניות ללא סיווג',
  },
};
