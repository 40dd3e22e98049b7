import type { Translation } from '../../textKeys';

export const eas: Translation['eas'] = {
  header: 'התרעת חירום',
  pageNumber: 'עמוד {{pageNumber}} מתוך {{numberOfPages}}',
  message: '{{instruction}}\n\n{{senderName}}',
  delimiter: 'העמוד הבא בעברית',
  closableIn: 'אפשר לסגור בעוד {{seconds}} שנ׳',
};
