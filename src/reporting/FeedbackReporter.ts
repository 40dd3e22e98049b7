import { AbstractReporter } from './AbstractReporter';
import type { AnalyticsClient } from './packages/AnalyticsClient';
import { createEventFacts } from './packages/eventFacts';

/** Sends an opinion at once, since the viewer waits to hear whether it has arrived. */
export class FeedbackReporter extends AbstractReporter {
  constructor(private readonly client: AnalyticsClient) {
    super('FeedbackReporter');
  }

  override handleFeedback(feedbackKey: string, feedbackFreeText: string): Promise<void> {
    return this.client.send({ feedback: [{ ...createEventFacts(), feedbackKey, feedbackFreeText }] });
  }
}
