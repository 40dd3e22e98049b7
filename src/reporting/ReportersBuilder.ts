import type { RootReporterBuilder } from '../backoffice/core/RootReporter';
import { mw } from '../core/mw';
import { MINUTE_MS, SECOND_MS } from '../core/time';
import type { AbstractReporter, ReporterConfig } from './AbstractReporter';
import { BufferedReportersManager } from './BufferedReportersManager';

/** Makes a reporter, or none where the settings or the kind of account don't want it. */
export type ReporterFactory = (isGuest: boolean) => AbstractReporter | undefined;

/** Builds the reporters anew for each back office and kind of account, under a root that stays. */
export class ReportersBuilder implements RootReporterBuilder {
  readonly reporter = new BufferedReportersManager('RootReportersManager');

  constructor(private readonly factories: readonly ReporterFactory[] = []) {}

  async initialize(isGuest: boolean): Promise<void> {
    await this.uninitialize();
    for (const createReporter of this.factories) {
      const reporter = createReporter(isGuest);
      if (reporter) this.reporter.registerReporter(reporter);
    }
    await this.reporter.initialize(getReportersConfig());
  }

  uninitialize(): Promise<void> {
    const done = this.reporter.uninitialize();
    // At once: nobody waits for a teardown, and a slow one would take the next build's reporters with it.
    this.reporter.unregisterAllReporters();
    return done;
  }
}

function getReportersConfig(): ReporterConfig {
  const { reportingPeriod, reportingEventsLimit } = mw.configuration;
  return {
    packagesSendingPeriodInSeconds: (reportingPeriod * MINUTE_MS) / SECOND_MS,
    storageEventsLimit: reportingEventsLimit,
  };
}
