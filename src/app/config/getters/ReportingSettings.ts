/*
 * Gives the settings for what the application reports and for the notifications and alerts it
 * receives. Single keys come from the Toolbox, Reporting and EAS sections, while Youbora and
 * NotificationService are handed over as whole sections. Only the KVO switch is decided outside
 * the tree, by the back office.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { CommerceSettings } from './CommerceSettings';

/** Reports and analytics, and the notifications and alerts that come back. */
export abstract class ReportingSettings extends CommerceSettings {
  get youbora() {
    // The section itself, not a copy, so callers must treat it as read-only.
    return this.tree.Youbora;
  }

  get toolboxEnabled() {
    return this.tree.Toolbox.ToolboxEnabled;
  }

  get toolboxEventsURL() {
    return this.tree.Toolbox.ToolboxEventsURL;
  }

  get reportingEnabled() {
    return this.tree.Reporting.ReportingEnabled;
  }

  get visitReportingEnabled() {
    return this.tree.Reporting.VisitReportingEnabled;
  }

  get reportingURL() {
    return this.tree.Reporting.ReportingURL;
  }

  get reportingURLForGuestBrowsing() {
    // Kept apart from `reportingURL`: neither getter checks whether the viewer is a guest, so the
    // caller has to choose between them.
    return this.tree.Reporting.ReportingURLForGuestBrowsing;
  }

  get reportingPeriod() {
    return this.tree.Reporting.ReportingPeriod;
  }

  get reportingRetryPeriod() {
    return this.tree.Reporting.ReportingRetryPeriod;
  }

  get reportingRetryNumber() {
    return this.tree.Reporting.ReportingRetryNumber;
  }

  get reportingEventsLimit() {
    return this.tree.Reporting.EventsLimit;
  }

  get reportingEventsUpdateInterval() {
    return this.tree.Reporting.EventsUpdateInterval;
  }

  get kvoReportingEnabled(): boolean {
    // No key of the tree can switch this on or off. It is false until a back office is chosen that
    // supports the feature.
    return this.isFeatureBOSupported(BODependantFeatures.KvoConfiguration);
  }

  get notificationService() {
    return this.tree.NotificationService;
  }

  get easEnabled() {
    return this.tree.EAS.EnabledEas;
  }

  get easLanguages() {
    return this.tree.EAS.EasLanguages;
  }

  get easType() {
    return this.tree.EAS.EasType;
  }

  get easPreAttentionSignalURL() {
    return this.tree.EAS.EasPreAttentionSignalURL;
  }

  get easPostAttentionSignalURL() {
    return this.tree.EAS.EasPostAttentionSignalURL;
  }

  get alertAutoCloseTimeout() {
    return this.tree.EAS.AlertAutoCloseTimeout;
  }

  get alertPreventClosingTimeout() {
    return this.tree.EAS.AlertPreventClosingTimeout;
  }
}
