import type { RootReporterBuilder } from '../backoffice/core/RootReporter';
import { mw } from '../core/mw';
import type { AbstractReporter } from './AbstractReporter';
import { BufferedReportersManager } from './BufferedReportersManager';

type CreateReporters = (isGuest: boolean) => readonly AbstractReporter[];

/**
 * Builds the reporters anew for each back office and kind of account, under a root that stays. They come with the
 * sign-in, before which nothing can be sent, so no start waits for them, nor loads them where nothing is reported.
 */
export class ReportersBuilder implements RootReporterBuilder {
  readonly reporter = new BufferedReportersManager('RootReportersManager', () => this.build());
  private isGuest = false;
  private building?: Promise<void>;
  private buildNumber = 0;

  constructor(private readonly loadReporters: () => Promise<CreateReporters> = async () => () => []) {}

  async initialize(isGuest: boolean): Promise<void> {
    void this.uninitialize();
    this.isGuest = isGuest;
  }

  uninitialize(): Promise<void> {
    this.building = undefined;
    this.buildNumber++;
    const done = this.reporter.uninitialize();
    // At once: nobody waits for a teardown, and a slow one would take the next build's reporters with it.
    this.reporter.unregisterAllReporters();
    return done;
  }

  private build(): Promise<void> {
    this.building ??= this.createReporters();
    return this.building;
  }

  private async createReporters(): Promise<void> {
    const { buildNumber, isGuest } = this;
    const reporters = isAnythingReported() ? (await this.loadReporters())(isGuest) : [];
    if (buildNumber !== this.buildNumber) return;
    for (const reporter of reporters) this.reporter.registerReporter(reporter);
    await this.reporter.initialize();
  }
}

function isAnythingReported(): boolean {
  const { toolboxEnabled, kvoReportingEnabled, youbora } = mw.configuration;
  return isReportingWanted() || toolboxEnabled || kvoReportingEnabled || youbora.EnabledYoubora;
}

/** By the operator itself. */
export function isReportingWanted(): boolean {
  const { reportingEnabled, visitReportingEnabled } = mw.configuration;
  return reportingEnabled || visitReportingEnabled;
}
