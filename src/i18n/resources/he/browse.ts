import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
  forAll: 'לכולם',
  minutesLeft: 'עוד {{minutes}} דק׳',
  onNow: 'עכשיו',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  previous: 'הקודם',
};
