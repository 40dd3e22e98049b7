export const home = {
  checkAgain: 'Check again',
  comesSoon: 'New titles appear here as soon as they are out.',
  empty: 'Nothing here just yet',
  failed: 'We couldn’t load this page',
  keepsTrying: 'We’ll keep trying, and show it as soon as it’s there.',
  notSupported: 'This can’t be opened here yet.',
};
