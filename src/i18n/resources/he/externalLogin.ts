import type { Translation } from '../../textKeys';

export const externalLogin: Translation['externalLogin'] = {
  qrLogin: {
    description: 'סרקו את הקוד במצלמת הטלפון והיכנסו משם.',
    error: 'לא הצלחנו לקבל קוד כניסה.',
    qrCodeExpired: 'הקוד הזה כבר אינו בתוקף.',
    refresh: 'קבלת קוד חדש',
    refreshAvailableIn_one: 'אפשר לנסות שוב בעוד שנייה.',
    refreshAvailableIn_two: 'אפשר לנסות שוב בעוד שתי שניות.',
    refreshAvailableIn_other: 'אפשר לנסות שוב בעוד {{count}} שניות.',
    title: 'כניסה באמצעות הטלפון',
  },
  userCode: {
    enterSignInCode: 'או גלשו לכתובת והזינו את הקוד:',
    refresh: 'קבלת קוד חדש',
    title: 'כניסה באמצעות טלפון או מחשב',
  },
};
