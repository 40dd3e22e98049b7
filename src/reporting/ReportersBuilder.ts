import type { RootReporterBuilder } from '../backoffice/core/RootReporter';
import { mw } from '../core/mw';
import type { AbstractReporter } from './AbstractReporter';
import { getReportingUrl } from './packages/reportingUrl';
import { ReportersDoor } from './ReportersDoor';

type CreateReporters = (isGuest: boolean) => AbstractReporter;

/**
 * Builds the reporters anew for each back office and kind of account, behind a door that stays. They come with the
 * sign-in, before which nothing can be sent, so no start waits for them. Where nobody hears of the visit itself, no start
 * loads them either: they come with the first advertisement or opinion.
 */
export class ReportersBuilder implements RootReporterBuilder {
  readonly reporter = new ReportersDoor((isNeeded) => this.build(isNeeded));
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

  private async build(isNeeded: boolean): Promise<AbstractReporter | undefined> {
    if (this.building) return this.building;
    if (!isNeeded && !isVisitReported(this.isGuest)) {
      await this.reporter.open();
      return undefined;
    }
    const building = this.createReporters();
    this.building = building;
    building.catch(() => {
      // Whoever needs them next tries again.
      if (this.building === building) this.building = undefined;
    });
    return building;
  }

  private async createReporters(): Promise<AbstractReporter | undefined> {
    const { buildNumber, isGuest } = this;
    const create = await this.loadReporters?.();
    if (buildNumber !== this.buildNumber) return undefined;
    const root = create?.(isGuest);
    await this.reporter.open(root);
    return root;
  }
}

function isVisitReported(isGuest: boolean): boolean {
  const { reportingEnabled, visitReportingEnabled, toolboxEnabled, kvoReportingEnabled, youbora } = mw.configuration;
  const isOperatorTold = (reportingEnabled || visitReportingEnabled) && getReportingUrl(isGuest) !== '';
  return isOperatorTold || toolboxEnabled || kvoReportingEnabled || youbora.EnabledYoubora;
}
