export const sportEvent = {
  failed: 'The matches can’t be loaded',
  filter: {
    allTeams: 'All teams',
    filterBy: 'Teams',
    noData: 'No matches on these days',
    reset: 'Show all matches',
  },
};
