export const filter = {
  all: 'All',
  cast: 'Cast and crew',
  date: {
    from: 'From',
    noDateSelected: 'Any date',
    to: 'To',
  },
  download: { completed: 'Complete', failed: 'Failed' },
  expiringSoon: 'Expiring soon',
  filter: 'Filter',
  neverExpiring: 'Never expiring',
  notSeen: 'Not watched',
  seen: 'Watched',
  show: 'Show',
  synopsis: 'Synopsis',
  title: 'Title',
};

export const sorting = {
  'a-z': 'A–Z',
  aired: 'Aired',
  create: 'Added',
  default: 'Default',
  expiryDate: 'Expiry',
  relevance: 'Relevance',
  sortBy: 'Sort by',
  title: 'Title',
  year: 'Year',
  'z-a': 'Z–A',
};
