import type { Language } from '../language';

/** The operator's own wording, which clients lay over the texts that they ship. */
export const TRANSLATIONS = {
  en: {
    'cms.films': 'Films and series',
    'cms.epg': 'Guide',
    'resetPassword.goToResetPassword': 'Can’t remember your password?',
    'registration.form.city': 'Town or city',
    'registration.form.postalCode': 'Postal code',
    'registration.form.householdSize': 'How many of you are there?',
    'registration.form.hasChildren': 'Children watch too',
    'registration.errors.city.notEmpty': 'Enter your town or city',
    'registration.errors.postalCode.notEmpty': 'Enter your postal code',
    'registration.errors.postalCode.unknown': 'This doesn’t look like a postal code',
  },
  he: {
    'cms.films': 'סרטים וסדרות',
    'cms.epg': 'לוח שידורים',
    'resetPassword.goToResetPassword': 'לא זוכרים את הסיסמה?',
    'registration.form.city': 'עיר או יישוב',
    'registration.form.postalCode': 'מיקוד',
    'registration.form.householdSize': 'כמה אתם בבית?',
    'registration.form.hasChildren': 'גם ילדים צופים',
    'registration.errors.city.notEmpty': 'הקלידו עיר או יישוב',
    'registration.errors.postalCode.notEmpty': 'הקלידו מיקוד',
    'registration.errors.postalCode.unknown': 'זה לא נראה כמו מיקוד',
  },
} as const satisfies Record<Language, Record<string, string>>;
