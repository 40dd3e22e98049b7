import type { Translated } from '../../../textKeys';
import type { profile as english, profileErrors as englishErrors } from '../../en/settings/profile';

export const profile: Translated<typeof english> = {
  profileName: 'שם ותמונה',
  language: 'שפה',
  timeAndDate: 'שעה ותאריך',
  myPin: 'הקוד שלי',
  deleteProfile: 'מחיקת הפרופיל',
  addNew: 'הוספת פרופיל',
  audio: 'שמע',
  createProfile: 'פרופיל חדש',
  edit: {
    namePrompt: 'שם',
    yearOfBirthPrompt: 'שנה',
  },
  interface: 'שפה',
  noSubtitles: 'ללא',
  originalLanguage: 'שפת המקור',
  teletext: 'טלטקסט',
  tooManyProfiles: 'אין בחשבון הזה מקום לפרופיל נוסף. יש למחוק פרופיל קודם.',
  protectProfile: 'בקשת קוד',
  protectProfileDetails: 'לפני שהפרופיל נפתח.',
  subtitles: 'כתוביות',
  pinNotSet: 'עדיין אין קוד',
  setPin: 'בחרו ארבע ספרות שילדים לא ינחשו.',
  setPinTitle: 'בחרו קוד',
  enterNewPin: 'בחרו קוד חדש',
  confirmNewPin: 'הזינו אותו שוב',
  changePIN: 'שינוי',
  pinConfirmedAndChanged: 'הקוד החדש נקבע',
  closedCaptions: 'כתוביות לכבדי שמיעה',
};

export const profileErrors: Translated<typeof englishErrors> = {
  profileBirthDateTooLate: 'השנה הזאת עוד לא הגיעה.',
  profileBirthDateTooOld: 'יש להזין שנה החל מ־{{minimalYear}}.',
  profileNameAlreadyExists: 'כבר יש פרופיל בשם הזה.',
  profileNameEmpty: 'יש להזין שם.',
  profileNameTooLong: 'בשם יש לכל היותר {{profileNameLimit}} אותיות.',
  profileYearOfBirthMandatory: 'בקרת ההורים נקבעת לפי שנת הלידה. יש להזין אותה.',
  profileYearOfBirthNotANumber: 'יש להזין שנה בארבע ספרות.',
  error: 'זה לא הצליח',
  profilePinTooShort: 'בקוד יש ארבע ספרות.',
  confirmationFailed: 'הקודים אינם זהים',
  confirmationPINFailed: 'הזינו את הקוד שבחרתם זה עתה.',
};
