/** Where subscriptions are sold by the store that came with the device. */
export const externalSubscription = {
  restore: 'Restore purchase',
  alreadyPurchased: {
    title: 'You’ve subscribed already',
    message: 'There’s no need to pay again.',
  },
  alreadyLinked: {
    title: 'It belongs to another account',
    message: 'The subscription from this device’s store belongs to another account. Sign in there to watch.',
  },
  notFound: {
    title: 'Nothing to restore',
    message: 'No subscription has been bought in the store of this device.',
  },
};

export const iap = {
  alreadyPurchased: 'You’ve bought this in the store already. Restore your purchase to watch.',
  remoteError: 'The store isn’t responding. Please try again later.',
  itemUnavailable: 'The store doesn’t sell this plan at the moment.',
  developerError: 'The store can’t sell this plan. Please get in touch with us.',
  unknownError: 'The store couldn’t sell this plan. Please try again.',
};
