/** What the start does without of the family "common". */
export const laterCommon = {
  continueWatchingPopupMessage: 'You stopped at {{time}}. Go on from there?',
  continueWatchingPopupTitle: 'Continue watching',
  episodesAmount_one: '{{count}} episode',
  episodesAmount_other: '{{count}} episodes',
  moreInfo: 'More info',
  no: 'No',
  now: 'Now',
  notSubscribedMessage: 'This channel is not part of your subscription. To add it, call {{contactPhone}}.',
  previousEvent: 'Previous programme',
  recordingsCount_one: '{{count}} recording',
  recordingsCount_other: '{{count}} recordings',
  seasonsAmount_one: '{{count}} season',
  seasonsAmount_other: '{{count}} seasons',
  selectEvent: 'Choose a showing',
  yes: 'Yes',
  seeMore: 'See more',
};
