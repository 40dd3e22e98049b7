export const home = {
  empty: 'There is nothing here yet',
  failed: 'We couldn’t load this page',
  keepsTrying: 'We’ll keep trying, and show it as soon as it’s there.',
  notSupported: 'This can’t be opened here yet.',
};
