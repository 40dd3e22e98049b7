export const filter = {
  all: 'All',
  cast: 'Cast and crew',
  date: {
    from: 'From',
    noDateSelected: 'Any date',
    to: 'To',
  },
  expiringSoon: 'Expiring soon',
  filter: 'Filter',
  neverExpiring: 'Never expiring',
  notSeen: 'Not watched',
  seen: 'Watched',
  synopsis: 'Synopsis',
  title: 'Title',
};

export const sorting = {
  'a-z': 'A–Z',
  default: 'Default',
  relevance: 'Relevance',
  sortBy: 'Sort by',
  year: 'Year',
  'z-a': 'Z–A',
};
