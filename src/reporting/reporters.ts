/*
 * Decides which reporters a viewer gets and joins them to what sends their events.
 * `createReporters` goes through one table, keeps the rows whose condition holds for a guest or
 * for another viewer, and creates their reporters with one AnalyticsClient at hand. Those that
 * extend StoringReporter then go to a single PackageSender with that same client, while the others
 * stand beside it in the manager that is returned.
 */
import { mw } from '../core/mw';
import type { AbstractReporter } from './AbstractReporter';
import { AdSessionReporter } from './AdSessionReporter';
import { ApplicationReporter } from './ApplicationReporter';
import { FeedbackReporter } from './FeedbackReporter';
import { KvoClient } from './kvo/KvoClient';
import { KvoReporter } from './kvo/KvoReporter';
import { AnalyticsClient } from './packages/AnalyticsClient';
import { PackageSender } from './packages/PackageSender';
import { getReportingUrl } from './packages/reportingUrl';
import { StoringReporter } from './packages/StoringReporter';
import { RootReportersManager } from './RootReportersManager';
import { ToolboxReporter } from './ToolboxReporter';
import { ViewershipReporter } from './viewership/ViewershipReporter';
import { YouboraReporter } from './youbora/YouboraReporter';

/**
 * Both functions are taken out of their row before they are called, so neither may use `this`.
 */
interface Row {
  isWanted(isGuest: boolean): boolean;
  create(client: AnalyticsClient): AbstractReporter;
}

/** All reporters. Whether any of them is wanted, and this module with them, is decided by `ReportersBuilder`. */
const REPORTERS: readonly Row[] = [
  {
    isWanted: (isGuest) => mw.configuration.reportingEnabled && getReportingUrl(isGuest) !== '',
    create: () => new ViewershipReporter(),
  },
  { isWanted: (isGuest) => getReportingUrl(isGuest) !== '', create: (client) => new FeedbackReporter(client) },
  // The back office may put advertisements into any stream, also of an address that no setting names.
  { isWanted: () => true, create: () => new AdSessionReporter() },
  {
    isWanted: (isGuest) => mw.configuration.visitReportingEnabled && getReportingUrl(isGuest) !== '',
    create: () => new ApplicationReporter(),
  },
  {
    isWanted(isGuest) {
      const { toolboxEnabled, toolboxEventsURL } = mw.configuration;
      return toolboxEnabled && toolboxEventsURL !== '' && !isGuest;
    },
    create: () => new ToolboxReporter(),
  },
  { isWanted: () => mw.configuration.youbora.EnabledYoubora, create: () => new YouboraReporter() },
  { isWanted: () => mw.configuration.kvoReportingEnabled, create: createKvoSender },
];

/**
 * Ignores the client that rows are given: the reporter and its sender share a KvoClient made here.
 * As a function declaration it is hoisted, so the table above can name it.
 */
function createKvoSender(): AbstractReporter {
  const client = new KvoClient();
  return new PackageSender(client, [new KvoReporter(client)]);
}

export function createReporters(isGuest: boolean): RootReportersManager {
  const client = new AnalyticsClient(isGuest);
  const reporters = REPORTERS.filter(({ isWanted }) => isWanted(isGuest)).map(({ create }) => create(client));
  const storing = reporters.filter((reporter) => reporter instanceof StoringReporter);
  const others = reporters.filter((reporter) => !(reporter instanceof StoringReporter));
  // The sender is created even where no storing reporter is wanted, and then gets an empty list.
  return new RootReportersManager([...others, new PackageSender(client, storing)]);
}
