/** Around a public emergency alert. Each of its pages has them in the language of that page. */
export const eas = {
  header: 'Emergency alert',
  pageNumber: 'Page {{pageNumber}} of {{numberOfPages}}',
  message: '{{instruction}}\n\n{{senderName}}',
  delimiter: 'The next page is in English',
  closableIn: 'Can be closed in {{seconds}} s',
};
