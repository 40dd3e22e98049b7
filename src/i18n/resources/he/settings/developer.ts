import type { Translated } from '../../../textKeys';
import type { developer as english } from '../../en/settings/developer';

export const developer: Translated<typeof english> = {
  appVersion: 'גרסה',
  backoffice: 'בק אופיס',
};
