import type { Translation } from '../../textKeys';

export const tags: Translation['tags'] = {
  liveBroadcast: 'שידור חי',
  new: 'חדש',
  newRecording: 'הקלטה חדשה',
  now: 'עכשיו',
  ppv: 'PPV',
};
