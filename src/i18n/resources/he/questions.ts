import type { questions as english } from '../en/questions';

export const questions: Record<keyof typeof english, string> = {
  continueWatchingPopupMessage: 'עצרתם ב־{{time}}. להמשיך משם?',
  continueWatchingPopupTitle: 'המשך צפייה',
  no: 'לא',
  yes: 'כן',
};
