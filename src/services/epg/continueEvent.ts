import type { EventObject } from '../../model/media/EventObject';

/**
 * Gives an event that was read for itself what the guide has learnt of it: whether it is or may be recorded, and who
 * sells it. All else is its own, since the guide is answered with little more than titles.
 */
export function continueEvent(event: EventObject, inGuide: EventObject): void {
  // Both ways: a row that is read again holds the same event, whose recording may have been cancelled since.
  event.isRecorded = inGuide.isRecorded;
  event.customProperties = { ...inGuide.customProperties, ...event.customProperties };
  event.isPPV ||= inGuide.isPPV;
  event.products = inGuide.products ?? event.products;
  // A row doesn't ask for it.
  event.isLiveBroadcast ||= inGuide.isLiveBroadcast;
}
