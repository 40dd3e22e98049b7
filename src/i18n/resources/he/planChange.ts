import type { Translated } from '../../textKeys';
import type * as english from '../en/planChange';

export const planChangeTile: Translated<typeof english.planChangeTile> = {
  changePlan: 'שינוי מסלול',
  viewPlans: 'לכל המסלולים',
};

export const viewPlan: Translated<typeof english.viewPlan> = { title: 'כל המסלולים' };

export const changePlan: Translated<typeof english.changePlan> = {
  title: 'בחירת מסלול אחר',
  upgradeConfirmation: 'המסלול {{newPlanName}} מתחיל מיד.',
  downgradeConfirmation: 'המסלול {{newPlanName}} מתחיל בתקופה הבאה.',
  upgradeDescription: {
    immediatePriceIncreased: 'עכשיו משלמים {{prorationPrice}}, ומהחיוב הבא {{newPlanPrice}}.',
    immediateNextBillingPeriodExtended: 'החיוב הבא, {{newPlanPrice}}, יהיה ב־{{targetBillingPeriodEnd}}.',
    immediate: 'אין מה לשלם עכשיו.',
    fromNextPeriod: 'המסלול הנוכחי נשאר עד {{currentPlanEndTime}}, ומאז משלמים {{newPlanPrice}}.',
  },
  immediateUpgradePriceIncreased: 'לעבור עכשיו מ״{{currentPlanName}}״ ל״{{newPlanName}}״ תמורת {{prorationPrice}}?',
  immediateUpgradePriceDecreased:
    'לעבור עכשיו מ״{{currentPlanName}}״ ל״{{newPlanName}}״? {{prorationPrice}} יוחזרו לכם.',
  immediateUpgradeNextBillingPeriodExtended:
    'לעבור עכשיו מ״{{currentPlanName}}״ ל״{{newPlanName}}״? המסלול משולם עד {{targetBillingPeriodEnd}}.',
  immediateUpgrade: 'לעבור עכשיו ל״{{newPlanName}}״?',
  upgradeFromNextPeriod: 'לעבור מ״{{currentPlanName}}״ ל״{{newPlanName}}״ בתקופה הבאה?',
  nextBillingInfo: 'המסלול הבא שלכם כבר נבחר.',
  subscriptionResult: {
    upgrade: 'אפשר ליהנות מהמסלול החדש כבר עכשיו.',
    downgrade: 'המסלול החדש מתחיל בתקופה הבאה.',
    bankSlipTitle: 'המסלול ישתנה לאחר התשלום',
    bankSlipMessage: 'שובר הבנק נמצא ליד פרטי המינוי.',
    regularPriceNote: 'לאחר מכן משלמים {{newPlanPrice}}.',
    paymentOpenTitle: 'התשלום עוד לא הושלם',
    paymentOpen: 'המסלול החדש כבר פעיל. את התשלום אפשר למצוא ליד פרטי המינוי.',
    paymentRefused: 'המסלול החדש כבר פעיל. כדי לשלם עליו, לחצו על ״{{button}}״ ליד פרטי המינוי.',
    voucherFailed: 'לא הצלחנו להשתמש בשובר, ולכן המחיר הרגיל בתוקף.',
  },
};

export const restoredPlan: Translated<typeof english.restoredPlan> = {
  restoreSuccessfulPopupMessage: 'הוא יחודש כרגיל.',
  changePlanFailsTitle: 'המסלול שלכם לא השתנה',
  onlyRestored: 'המינוי שלכם ממשיך, אבל במסלול ״{{current}}״. אפשר לנסות שוב לשנות אותו.',
};

export const planChangeErrors: Translated<typeof english.planChangeErrors> = {
  connection: 'התשלום עבור המסלול החדש לא עבר. בדקו את אמצעי התשלום ונסו שוב.',
  cost: 'עבר זמן רב, וייתכן שהמחיר השתנה. נסו שוב.',
  unexpected: 'השינוי הזה לא אפשרי כרגע. נסו שוב מאוחר יותר.',
  unknown: 'החיבור נותק בדרך. בפרטי המינוי אפשר לראות מה בתוקף עכשיו.',
};
