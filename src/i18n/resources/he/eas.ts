import type { Translation } from '../../textKeys';

export const eas: Translation['eas'] = {
  header: 'התרעת חירום',
  pageNumber: 'עמוד {{pageNumber}} מתוך {{numberOfPages}}',
  message: '{{senderName}}\n{{event}}\n{{areasDescriptions}}\n{{instruction}}',
  delimiter: 'העמוד הבא בעברית',
};
