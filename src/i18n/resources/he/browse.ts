import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
  episode: 'פרק {{number}}',
  hours: '{{hours}} שע׳',
  minutes: '{{minutes}} דק׳',
  minutesLeft: 'עוד {{minutes}} דק׳',
  onNow: 'עכשיו',
  season: 'עונה {{number}}',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  previous: 'הקודם',
};
