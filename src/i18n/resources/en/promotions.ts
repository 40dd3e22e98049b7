export const newMediaDetails = {
  moreInfo: 'More info',
  watch: 'Watch',
  watchNow: 'Watch now',
  restart: 'Start over',
  resume: 'Resume',
};

export const preview = {
  mute: 'Turn the sound off',
  unmute: 'Turn the sound on',
  fullScreen: 'Watch in full screen',
};
