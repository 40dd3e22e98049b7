import type { Translated } from '../../textKeys';
import type * as english from '../en/upsell';

export const upsell: Translated<typeof english.upsell> = {
  title: 'חבילות',
  none: 'אין כרגע חבילות.',
  owned: 'שלך',
  pendingUnsubscription: 'לא תחודש',
  unsubscribe: 'ויתור',
  purchaseMessage: '{{price}} יתווספו לחשבון שלך, עד לביטול החבילה.',
  purchaseSuccess: '״{{name}}״ שלך',
  alreadyAcquired: 'החבילה ״{{name}}״ כבר שלך.',
  refreshChannelListFailed: 'הערוצים החדשים עדיין לא נטענו.',
  confirmationTitle: 'לוותר על ״{{name}}״?',
  confirmationText: 'אפשר לצפות בערוצים שלה עד סוף התקופה ששולמה.',
  pinTitle: 'כדי לוותר עליה יש להזין את הקוד',
  callToUnsubscribe: 'כדי לוותר עליה יש לפנות אלינו.',
  unsubscribeSuccess: '״{{name}}״ תסתיים עם סוף התקופה ששולמה.',
  unsubscribeAlreadyRequestedError: 'החבילה כבר בוטלה.',
  unsubscribeFailed: 'לא הצלחנו לבטל את החבילה. נסו שוב מאוחר יותר.',
};
