import type { Translated } from '../../textKeys';
import type { logSharing as english } from '../en/logSharing';

export const logSharing: Translated<typeof english> = {
  logSharingAction: { title: 'היומנים של {{appName}}' },
  logServerAddressPopup: {
    title: 'הכתובת והפורט של שרת היומנים',
    confirm: 'שליחה',
  },
  logsSentToServerPopup: { title: 'היומנים נשלחו', message: 'הם הגיעו לשרת היומנים.' },
  errorPopup: {
    message: 'לא הצלחנו לשתף את היומנים. נסו שוב.',
  },
};
