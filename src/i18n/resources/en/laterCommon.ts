/** What the start does without of the family "common". */
export const laterCommon = {
  episodesAmount_one: '{{count}} episode',
  episodesAmount_other: '{{count}} episodes',
  recordingsCount_one: '{{count}} recording',
  recordingsCount_other: '{{count}} recordings',
  seasonsAmount_one: '{{count}} season',
  seasonsAmount_other: '{{count}} seasons',
  selectEvent: 'Choose a showing',
};
