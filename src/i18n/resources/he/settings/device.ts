import type { Translated } from '../../../textKeys';
import type { device as english } from '../../en/settings/device';

export const device: Translated<typeof english> = {
  ads: {
    ads: 'פרסום',
  },
  help: 'עזרה',
  feedback: 'משוב',
  inactivityTimeout: {
    title: 'עצירה אוטומטית',
  },
};
