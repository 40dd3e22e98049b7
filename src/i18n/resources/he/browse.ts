import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
  forAll: 'לכולם',
  timeLeft: 'עוד {{time}}',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  place: '{{place}} מתוך {{count}}',
  previous: 'הקודם',
};
