export const laterResetPassword = {
  confirmNewPassword: 'הסיסמה החדשה שוב',
  errors: {
    emailOrUsername: {
      accountDoesntExist: 'לא מצאנו חשבון עם השם או הכתובת האלה',
      unexpectedError: 'לא הצלחנו לשלוח את ההודעה. נסו שוב.',
      unknown: 'לא הצלחנו לשלוח את ההודעה. נסו שוב.',
    },
    password: {
      invalidValue: 'הסיסמה הזאת לא התקבלה. נסו ארוכה יותר, עם אותיות גדולות, ספרות וסימנים.',
      valuesDontMatch: 'הסיסמאות אינן זהות',
    },
    token: {
      expired: {
        message: 'למען ביטחונכם, קישור תקף לזמן קצר בלבד. בקשו קישור חדש.',
        title: 'פג תוקפו של הקישור',
      },
      invalid: {
        message: 'ייתכן שכבר השתמשו בו. בקשו קישור חדש.',
        title: 'הקישור הזה לא עובד',
      },
    },
  },
  linkResend: 'שליחה חוזרת',
  linkResendPrompt: 'ההודעה לא הגיעה אחרי כמה דקות? חפשו בדואר הזבל, או שנשלח אותה שוב.',
  linkSentMessage: 'פתחו את הקישור שבה כדי לבחור סיסמה חדשה.',
  linkSentTitle: 'שלחנו לכם הודעת דוא״ל',
  newPassword: 'סיסמה חדשה',
  proceedInApp: {
    message: 'פתחו את האפליקציה והיכנסו עם הסיסמה החדשה.',
    title: 'הסיסמה הוחלפה',
  },
  recoverPassword: 'שלחו לי קישור',
  resendAvailableIn: 'אפשר לשלוח שוב בעוד',
  resetPassword: 'בקשת קישור חדש',
  resetSuccess: {
    message: 'אפשר להיכנס איתה כבר עכשיו.',
    title: 'הסיסמה הוחלפה',
  },
  screenTitle: 'שכחתם את הסיסמה?',
  username: 'כתובת דוא״ל או שם משתמש',
};
