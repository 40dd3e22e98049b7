import type { Translation } from '../../textKeys';

export const externalLogin: Translation['externalLogin'] = {
  qrLogin: {
    description: 'סרקו את הקוד במצלמת הטלפון והיכנסו משם.',
    error: 'לא הצלחנו לקבל קוד כניסה.',
    qrCodeExpired: 'הקוד הזה כבר אינו בתוקף.',
    refresh: 'קבלת קוד חדש',
    refreshAvailableIn: 'אפשר לנסות שוב בעוד {{time}}.',
    title: 'כניסה באמצעות הטלפון',
  },
  userCode: {
    enterSignInCode: 'או הזינו שם את הקוד:',
    refresh: 'קבלת קוד חדש',
    title: 'כניסה באמצעות טלפון או מחשב',
  },
};
