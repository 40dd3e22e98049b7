/**
 * A text of a few words and one of three sentences, for seeing how text fits or wraps.
 */
export const shortText = 'The lighthouse keeper';

export const longText =
  'On the last night before the lighthouse is closed for good, its keeper finds a logbook that nobody has opened in ' +
  'forty years. Its pages tell of a ship that never arrived, of a village that chose to forget, and of a promise ' +
  'that somebody is still waiting to see kept. By morning she must decide whom to tell.';
