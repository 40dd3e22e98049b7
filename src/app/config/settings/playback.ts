import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { isDesktopBrowser } from '../../../platform/flags';
import type { Configuration } from '../Configuration';
import { findOwnEntry } from './findOwnEntry';
import { rememberLast } from './rememberLast';

const NORVIK_CERTIFICATE_URL: string = import.meta.env.VITE_NORVIK_CERTIFICATE_URL ?? '';

/** The players, their sessions, and the way of a stream to them. */
export const playback = {
  autoPlaybackDelay: ['Playback.AutoPlaybackDelay', 'milliseconds', 2000],
  playbackSkip: ['Playback.PlaybackSkip', 'seconds', 10],
  playbackRewindSkips: ['Playback.PlaybackRewindSkips', 'numbers', [10, 30, 60, 300]],
  settingBookmarkInterval: ['Playback.SettingBookmarkInterval', 'seconds', 60],
  completelyWatchedPercentage: ['Playback.CompletelyWatchedPercentage', 'percent', 90],
  addingRecentlyWatchedChannelDelay: ['Playback.AddingRecentlyWatchedChannelDelay', 'seconds', 60],
  showBingeWatchBeforeEndInSeconds: ['Playback.BingeWatching.ShowBingeWatchBeforeEnd', 'seconds', 30],
  bingeWatchAutostartTimeInSeconds: ['Playback.BingeWatching.BingeWatchAutostartTime', 'seconds', 10],
  reverseBingeButtonVisibility: ['Playback.ReverseBinge.ButtonVisibility', 'seconds', 60],
  reverseBingeOffset: ['Playback.ReverseBinge.Offset', 'seconds', 0],
  isVodTrickplayEnabled: ['Playback.EnableVODTrickplay', 'flag', false],
  isTilePlaybackEnabled: ['Playback.EnableTilePlayback', 'flag', false],
  enabledPlaybackStatisticsView: ['Playback.EnabledPlaybackStatisticsView', 'flag', false],

  /** The device can show one picture while another is being decoded. Few televisions can, and none says so. */
  hasTwoDecoders: ['Playback.HasTwoDecoders', 'flag', isDesktopBrowser],
  npltvEnabled: ['Playback.EnabledNPLTV', 'flag', true],
  playbackSeekBeforeZapTimeEnabled: ['Playback.EnabledNPLTVSeekBeforeZaptime', 'flag', true],
  playbackEnabledFutureTSTV: ['Playback.EnableFutureTSTV', 'flag', false],
  TSTVType: ['Playback.TSTVType', 'text', 'AssetBased'],
  isAssetBasedTstvEnabled: (settings: Configuration) => settings.TSTVType === 'AssetBased',

  playbackSessionKeepAliveInterval: ['Playback.PlaybackSessionKeepAliveInterval', 'seconds', 180],
  playbackSessionGeoLocationCheckInterval: ['Playback.PlaybackSessionGeoLocationCheckInterval', 'seconds', 0],
  playback5jInformativeSessionsEnabled: ['Playback.Enable5jInformativeSessions', 'flag', false],
  cplRetryNumber: ['Playback.CPLRetryNumber', 'count', 5],
  playbackRetryDelayInSeconds: ['Playback.RestorePlayback.RetryDelay', 'seconds', 30],
  playbackRetryLimit: ['Playback.RestorePlayback.RetryNumber', 'count', 0],
  qualityLimits: [
    'Playback.LimitPlaybackQuality',
    'record',
    { enabled: false, platformMapping: [] },
    { platformMapping: [{ platform: '', maxResolution: 0 }] },
  ],
  /** The greatest height of the picture in pixels; 0 where the operator sets no limit. */
  playbackMaxResolution: (settings: Configuration) =>
    (settings.qualityLimits.enabled && findOwnEntry(settings.qualityLimits.platformMapping)?.maxResolution) || 0,

  /** Patterns of the content addresses that need an ad session. */
  playbackAdServerURLs: ['Playback.ADServerURLs', 'texts', []],
  /** "BROADPEAK", or "GRR" for the generic request router. */
  cdnType: ['Playback.CDNType', 'text', 'BROADPEAK'],
  GRREnabled: (settings: Configuration) => settings.cdnType === 'GRR',
  BPKEnabled: (settings: Configuration) => settings.cdnType === 'BROADPEAK',
  cdnURL: ['Playback.CDNURL', 'text', ''],
  /** What an address must begin with to belong to the delivery network. An empty piece matches every address. */
  playbackCdnURL: (settings: Configuration) => cdnAddressOf(settings.cdnURL),
  nanoCDNEnabled: ['Playback.NanoCDNSettings.Enabled', 'flag', false],
  nanoCDNConfiguration: ['Playback.NanoCDNSettings.Configuration', 'text', ''],
  nanoCDNHost: ['Playback.NanoCDNSettings.Host', 'text', ''],
  bpkDomainNames: ['Playback.NanoCDNSettings.BPKDomainNames', 'text', '*'],

  drm: [
    'DRM',
    'section',
    { DRMProxyType: 'Kelvora' },
    { MerchantId: '', WidevineLicenseURL: '', FairPlayLicenseURL: '', FairPlayCertificateURL: '' },
  ],
  licencesByTicket: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.LicencesByTicket),
  norvik: ['NORVIK', 'section', { FairplayAppCertificateURL: NORVIK_CERTIFICATE_URL }],

  /** The label that names the viewer over the picture. */
  fingerprintEnabled: ['Fingerprint.Enabled', 'flag', false],
  fingerprintContentTypes: ['Fingerprint.ContentTypes', 'texts', ['LIVE', 'PLTV', 'NPLTV', 'VOD', 'TSTV', 'NPVR']],
  fingerprintDisplayTimeMs: ['Fingerprint.DisplayTimeMs', 'milliseconds', 5000],
  fingerprintFirstPosition: ['Fingerprint.FirstPosition', 'seconds', 5],
  fingerprintRepeatTime: ['Fingerprint.RepeatTime', 'seconds', 0],
  fingerprintLabel: ['Fingerprint.Label', 'texts', ['CustomerId', 'PlaybackSession', 'Timestamp']],
  fingerprintLabelFontSize: ['Fingerprint.LabelFontSize', 'count', 12],
  fingerprintLayout: ['Fingerprint.Layout', 'text', 'Randomized'],
  fingerprintOffsetX: ['Fingerprint.OffsetX', 'count', 0],
  fingerprintOffsetY: ['Fingerprint.OffsetY', 'count', 0],
} as const;

const cdnAddressOf = rememberLast((url: string) => {
  const [, protocol = '', path = url] = /^(\w+):\/\/(.*)$/.exec(url) ?? [];
  return { protocol, path };
});
