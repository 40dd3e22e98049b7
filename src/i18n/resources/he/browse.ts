import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  place: '{{place}} מתוך {{count}}',
  previous: 'הקודם',
};
