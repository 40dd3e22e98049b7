import type { RootReporterBuilder } from '../backoffice/core/RootReporter';
import { mw } from '../core/mw';
import type { AbstractReporter } from './AbstractReporter';
import { getReportingUrl } from './packages/reportingUrl';
import { ReportersDoor } from './ReportersDoor';

type CreateReporters = (isGuest: boolean) => AbstractReporter;

/**
 * Builds the reporters anew for each back office and kind of account, behind a door that stays. They come with the
 * sign-in, before which nothing can be sent, so no start waits for them, nor loads them where nothing is reported.
 */
export class ReportersBuilder implements RootReporterBuilder {
  readonly reporter = new ReportersDoor(() => this.build());
  private isGuest = false;
  private building?: Promise<AbstractReporter | undefined>;
  private buildNumber = 0;

  constructor(private readonly loadReporters?: () => Promise<CreateReporters>) {}

  async initialize(isGuest: boolean): Promise<void> {
    void this.uninitialize();
    this.isGuest = isGuest;
  }

  uninitialize(): Promise<void> {
    this.building = undefined;
    this.buildNumber++;
    return this.reporter.close();
  }

  private build(): Promise<AbstractReporter | undefined> {
    this.building ??= this.createReporters();
    return this.building;
  }

  private async createReporters(): Promise<AbstractReporter | undefined> {
    const { buildNumber, isGuest } = this;
    const create = isAnythingReported(isGuest) ? await this.loadReporters?.() : undefined;
    if (buildNumber !== this.buildNumber) return undefined;
    const root = create?.(isGuest);
    await this.reporter.open(root);
    return root;
  }
}

function isAnythingReported(isGuest: boolean): boolean {
  const { playbackAdServerURLs, toolboxEnabled, kvoReportingEnabled, youbora } = mw.configuration;
  const isOperatorTold = getReportingUrl(isGuest) !== '' || playbackAdServerURLs.length > 0;
  return isOperatorTold || toolboxEnabled || kvoReportingEnabled || youbora.EnabledYoubora;
}
