import type { Translated } from '../../../textKeys';
import type { menu as english } from '../../en/settings/menu';

export const menu: Translated<typeof english> = {
  header: 'הגדרות',
  profile: 'פרופיל',
  account: 'חשבון',
  system: 'מערכת',
  myAccount: 'החשבון שלי',
  androidSettings: 'הגדרות המכשיר',
  shareLogs: 'שיתוף יומנים',
  subscriptions: 'מינויים',
  additionalSubscriptions: 'מינויים נוספים',
  logout: 'התנתקות',
};
