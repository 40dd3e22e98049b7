export const epg = {
  errors: {
    connectionProblem: {
      title: 'No connection',
      message: 'The channel list could not be loaded. What you see may be out of date.',
    },
  },
  favoriteChannel: 'Favourite channel',
  filter: {
    allChannels: 'All channels',
    buttonPrefix: 'Genre: ',
    favoriteChannels: 'Favourites',
    popupTitle: 'Channels',
    subscribedChannels: 'My channels',
  },
  goBack: 'Watch',
  goToNow: 'Go to now',
  howToSubscribe: 'How to subscribe',
  moreInfo: 'More info',
  restart: 'Start over',
  watchLive: 'Watch live',
  watchlist: 'Watch list',
  watchRecording: 'Watch recording',
};

export const emptyFavoritesChannelsPopup = {
  title: 'No favourites yet',
  subtitle: 'Choose a programme in the guide and add its channel to your favourites.',
  close: 'Show all channels',
};
