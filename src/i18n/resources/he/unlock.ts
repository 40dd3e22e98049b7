import type { Translation } from '../../textKeys';

export const unlock: Translation['unlock'] = {
  selectAdultProfile: 'הקוד של מי ידוע לכם?',
  detailPageLock: 'התוכן נעול. כדי לקרוא עליו יש להזין את הקוד.',
  enterAccountPin: 'הזינו את הקוד של החשבון',
  enterCurrentProfilePin: 'הזינו את הקוד שלכם',
  enterProfilePin: 'הזינו את הקוד של {{profile}}',
  wrongPin: 'הקוד שגוי. נסו שוב.',
  tooManyWrongPins: 'יותר מדי קודים שגויים',
  tryAgainIn: 'נסו שוב בעוד {{time}}',
  opensAll: 'זה פותח גם את כל שאר התכנים הנעולים, למשך {{time}}.',
  pinUnchecked: 'אי אפשר לבדוק את הקוד כרגע. נסו שוב בעוד רגע.',
  profilePinNotSet: 'לפרופיל הזה אין קוד',
  profilePinNotSetDescription: 'אפשר להשתמש במקומו בקוד של הפרופיל הראשי.',
  mainPinNotSet: 'לפרופיל הראשי עדיין אין קוד',
  mainPinNotSetDescription: 'כדי לבחור קוד, עברו אל {{profile}}.',
  adultsOpen: {
    title: 'כל אחד יכול לעבור אל {{names}}',
    message: 'המעבר אינו דורש קוד, ולכן ילד יכול לעקוף את הנעילות בלחיצה אחת.',
    ask: 'לבקש קוד',
    leave: 'לא עכשיו',
  },
  adultsStayOpen: 'השינוי לא נשמר. כל אחד עדיין יכול לעבור אל {{names}}.',
  maxTriesReachedPopup: {
    title: 'שלושה קודים שגויים',
    message: 'שכחתם את הקוד?',
    ofMainProfile: 'אם שכחתם את הקוד, פנו לשירות הלקוחות.',
    cancel: 'ביטול',
    forgotten: 'שכחתי אותו',
  },
  pinResetConfirmationPopup: {
    title: 'לאפס את הקוד?',
    message: 'כדי לקבוע קוד חדש עבור {{profileName}}, הזינו את הקוד של הפרופיל הראשי.',
    yes: 'איפוס',
    no: 'ביטול',
  },
  pinResetSuccessPopup: {
    title: 'הקוד אופס',
    message: 'הקוד של {{profileName}} הוא עכשיו {{defaultProfilePin}}.',
    ok: 'אישור',
  },
  pinResetFailurePopup: {
    title: 'לא ניתן היה לאפס את הקוד',
    message: 'הקוד של {{profileName}} נשאר כשהיה. נסו שוב מאוחר יותר.',
    ok: 'אישור',
  },
  pinChangeSuccessPopup: {
    title: 'הקוד החדש נקבע',
    message: 'מעכשיו הוא פותח את הפרופיל של {{profileName}}.',
    ok: 'אישור',
  },
  pinChangeFailurePopup: {
    title: 'לא ניתן היה לקבוע קוד חדש',
    message: 'הקוד של {{profileName}} נשאר כשהיה. נסו שוב מאוחר יותר.',
    ok: 'אישור',
  },
};
