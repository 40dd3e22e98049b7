import { orderStates } from './orders';

export const filter = {
  all: 'All',
  cast: 'Cast and crew',
  current: 'On now',
  date: {
    from: 'From',
    noDateSelected: 'Any date',
    to: 'To',
  },
  download: { completed: 'Complete', failed: 'Failed' },
  expiringSoon: 'Expiring soon',
  filter: 'Filter',
  future: 'Later',
  neverExpiring: 'Never expiring',
  notSeen: 'Not watched',
  past: 'Earlier',
  recordings: 'Recorded',
  seen: 'Watched',
  show: 'Show',
  synopsis: 'Synopsis',
  title: 'Title',
  ...orderStates,
};

export const sorting = {
  'a-z': 'A–Z',
  default: 'Recommended',
  expiresFirst: 'Expires first',
  expiresLast: 'Expires last',
  firstAdded: 'First added',
  firstWatched: 'First watched',
  lastAdded: 'Last added',
  lastWatched: 'Last watched',
  newestFirst: 'Newest first',
  oldestFirst: 'Oldest first',
  relevance: 'Relevance',
  soonestFirst: 'Soonest first',
  sortBy: 'Sort by',
  'z-a': 'Z–A',
};
