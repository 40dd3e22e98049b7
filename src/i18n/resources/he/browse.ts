import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
  forAll: 'לכולם',
  onNow: 'עכשיו',
  timeLeft: 'עוד {{time}}',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  previous: 'הקודם',
};
