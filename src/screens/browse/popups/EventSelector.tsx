import { isMobile } from '../../../platform/flags';
import { EventSelectorGrosso } from './EventSelectorGrosso';
import { EventSelectorPiccolo } from './EventSelectorPiccolo';

/** For a title of the guide that is shown several times. */
export const EventSelector = isMobile ? EventSelectorPiccolo : EventSelectorGrosso;
