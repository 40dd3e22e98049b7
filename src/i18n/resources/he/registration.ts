import type { Translation } from '../../textKeys';

export const registration: Translation['registration'] = {
  accountActivation: {
    error: {
      accountAlreadyActive: 'החשבון הזה כבר פעיל. אפשר להיכנס איתו.',
      accountWithGivenEmailDoesntExist: 'לא מצאנו חשבון עם השם או הכתובת האלה.',
      networkProblem: 'לא הצלחנו לשלוח את ההודעה. בדקו את החיבור ונסו שוב.',
    },
  },
  activationLink: 'אם ההודעה לא נמצאת, נוכל לשלוח לכם חדשה.',
  alreadyRegistered: 'כבר יש חשבון עם הכתובת הזאת. פתחו את הקישור בהודעת הדוא״ל שלנו כדי להפעיל אותו.',
  login: 'כניסה',
  mailSent: 'הודעה חדשה בדרך אליכם. פתחו את הקישור שבה, ולאחר מכן היכנסו.',
  registrationResult: {
    error: {
      title: 'זה לא הצליח',
    },
  },
  resend: 'שליחת הודעה חדשה',
  unexpectedError: {
    message: 'לא הצלחנו לשלוח את ההודעה. נסו שוב.',
    title: 'משהו השתבש',
  },
};
