/**
 * Nobody asks for these, and they change nothing. Operators' files may hold them, so they stay known, as do the members
 * `AutodetectStreamingProtocol` of `youbora` and `BrowserAdURL` of `playbackAds`. `FirstBootAction` of `environment` is
 * read, but before any file can have come.
 */
export const unread = {
  vidaaAppId: ['Advertising.VidaaAppId', 'text', ''],
  vidaaClientId: ['Advertising.VidaaClientId', 'text', ''],
  vidaaTvApiLibUrl: ['Advertising.VidaaTvApiLibUrl', 'text', ''],
  webDeepLinkingEnabled: ['DeepLinking.WebDeepLinkingEnabled', 'flag', false],
  epgCacheCircularLoading: ['EPG.EPGCacheAllowEPGCircularLoading', 'flag', true],
  vidaaOnlyAppUrl: ['Environment.VidaaOnlyAppUrl', 'text', ''],
  fingerprintPlatforms: ['Fingerprint.Platforms', 'texts', []],
  loginScreenEnabled: ['GuestBrowsing.LoginScreenEnabled', 'flag', true],
  skipLoginScreenEnabled: ['GuestBrowsing.SkipLoginScreenEnabled', 'flag', false],
  rokuInstantReplaySkipBack: ['Playback.RokuInstantReplaySkipBack', 'seconds', 15],
  liveChatLicense: ['Registration.LiveChatLicenseNumber', 'count', 0],
  registrationUsesMailAsUsername: ['Registration.RegistrationUseMailAsUsername', 'flag', false],
  reportingFeedbackURL: ['Reporting.ReportingFeedbackURL', 'text', ''],
  nonRecurringSubscriptionsEnabled: ['Subscriptions.EnabledNonRecurringSubscriptions', 'flag', false],
  toolboxDRMEnabled: ['Toolbox.ToolboxDRMEnabled', 'flag', false],
  changeEmailEnabled: ['UI.EnabledChangeEmail', 'flag', false],
  newMediaPlayerEnabled: ['UI.EnabledNewMediaPlayer', 'flag', false],
  fastScrollSpeed: [
    'UI.FastScrollSpeed',
    'record',
    {
      EPGGrid: {
        VerticalVelocityMin: 15,
        VerticalVelocityMax: 45,
        VerticalAcceleration: 3000,
        HorizontalVelocityMin: 4,
        HorizontalVelocityMax: 12,
        HorizontalAcceleration: 3000,
      },
    },
  ],
  registrationSlug: ['UI.PagoraRegistrationSlug', 'text', 'zorvan-registration-page'],
  rokuLoginPopupEnabled: ['UI.RokuEnabledLoginRFIPopup', 'flag', true],
  swimlaneVisibleOffset: ['UI.SwimlaneVisibleOffset', 'count', 1],
} as const;
