import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import type { Configuration } from '../Configuration';

/** By their places. Nothing by which another company would know the viewer's name: an operator may add that. */
const YOUBORA_DIMENSIONS = [
  'owned-subscriptions',
  'empty-value',
  'empty-value',
  'content-type',
  'empty-value',
  'empty-value',
  'main-user-id',
  'empty-value',
  'empty-value',
  'is-trailer',
  'device-id',
  'firmware-version',
  'apk-version',
  'application-version',
  'empty-value',
  'empty-value',
];

/** Reports and analytics, and the notifications and alerts that come back. */
export const reporting = {
  reportingEnabled: ['Reporting.ReportingEnabled', 'flag', false],
  visitReportingEnabled: ['Reporting.VisitReportingEnabled', 'flag', false],
  isDeviceCapabilitesReportingEnabled: ['Reporting.DeviceCapabilitiesReportingEnabled', 'flag', false],
  reportingURL: ['Reporting.ReportingURL', 'text', ''],
  reportingURLForGuestBrowsing: ['Reporting.ReportingURLForGuestBrowsing', 'text', ''],
  reportingPeriod: ['Reporting.ReportingPeriod', 'minutes', 10],
  reportingRetryPeriod: ['Reporting.ReportingRetryPeriod', 'minutes', 1],
  reportingRetryNumber: ['Reporting.ReportingRetryNumber', 'count', 3],
  reportingEventsLimit: ['Reporting.EventsLimit', 'count', 200],
  reportingEventsUpdateInterval: ['Reporting.EventsUpdateInterval', 'seconds', 10],
  kvoReportingEnabled: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.KvoConfiguration),
  youbora: [
    'Youbora',
    'section',
    {
      EnabledYoubora: false,
      AccountCode: '',
      AutodetectStreamingProtocol: true,
      CustomDimensions: YOUBORA_DIMENSIONS.map((parameter, index) => ({ dimension: index + 1, parameter })),
    },
  ],
  toolboxEnabled: ['Toolbox.ToolboxEnabled', 'flag', false],
  toolboxEventsURL: ['Toolbox.ToolboxEventsURL', 'text', import.meta.env.VITE_TOOLBOX_EVENTS_URL ?? ''],

  notificationService: [
    'NotificationService',
    'section',
    { NotificationsMaxRetries: 3, NotificationsPingInterval: 2000, NotificationsRetryInterval: 60_000 },
    { NotificationsServerURL: '' },
  ],

  easEnabled: ['EAS.EnabledEas', 'flag', false],
  easLanguages: ['EAS.EasLanguages', 'texts', []],
  easType: ['EAS.EasType', 'text', 'None'],
  easPreAttentionSignalURL: ['EAS.EasPreAttentionSignalURL', 'text', ''],
  easPostAttentionSignalURL: ['EAS.EasPostAttentionSignalURL', 'text', ''],
  alertAutoCloseTimeout: ['EAS.AlertAutoCloseTimeout', 'seconds', 0],
  alertPreventClosingTimeout: ['EAS.AlertPreventClosingTimeout', 'seconds', 15],
} as const;
