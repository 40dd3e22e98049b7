import type { Translation } from '../../textKeys';

export const media: Translation['media'] = {
  channel: 'ערוץ {{number}}',
  // Marked on both sides, or else it would read "+0" beside Hebrew words.
  forAll: '\u200E0+\u200E',
};

export const swimlane: Translation['swimlane'] = {
  next: 'הבא',
  place: '{{place}} מתוך {{count}}',
  previous: 'הקודם',
};
