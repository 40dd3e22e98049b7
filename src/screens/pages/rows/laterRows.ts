export { createPCUnlockedAsyncIterator, endWhenBarren } from '../../../cms/createPCUnlockedAsyncIterator';
export { fetchMenuEntries } from './fetchMenuEntries';
export { createHighlightedRow } from './highlightedRow';
export { createMenuRow } from './menuRow';
export { createReelRow } from './reelRow';
