import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { PVRRecordingScope, RecordOption } from '../../../model/recordings/recordingTypes';
import type { Configuration } from '../Configuration';

/** Network recordings. */
export const recordings = {
  /** The operator's switch alone. To offer a recording, ask `isNPVRPossible`. */
  isNPVREnabled: ['PVR.EnabledNPVR', 'flag', true],
  isNPVRPossible: (settings: Configuration) =>
    settings.isNPVREnabled && settings.isFeatureBOSupported(BODependantFeatures.PVR),
  enabledRecordingPastEvents: ['PVR.EnabledRecordingPastEvents', 'flag', true],
  ongoingRecordingsAreRecorded: ['PVR.OngoingRecordingsAreRecorded', 'flag', true],
  keepStatesOfRecordings: ['PVR.KeepStatesOfRecordings', 'flag', true],
  isKeepFromExpiringEnabled: ['PVR.EnabledKeepFromExpiring', 'flag', true],
  availableGuardTimes: ['PVR.AvailableGuardTimes', 'numbers', []],
  newEpisodesOptionEnabled: ['PVR.EnabledNewEpisodesOption', 'flag', false],
  newOrNextEpisodesRecordOption: (settings: Configuration) =>
    settings.newEpisodesOptionEnabled ? RecordOption.New : RecordOption.Next,
  newOrNextRecordingScope: (settings: Configuration) =>
    settings.newEpisodesOptionEnabled ? PVRRecordingScope.OnlyNew : PVRRecordingScope.OnlyNext,
  isRecordingFromStartingSeasonEnabled: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.SeriesPVRSeedSeasonSelection),
  seriesRecordedWithoutSeasons: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.SeriesRecordedWithoutSeasons),
  seriesRecordedFromOneChannel: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.SeriesRecordedFromOneChannel),
  seriesGuardTimesFixed: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.SeriesGuardTimesFixed),
  recordingsByNameAndExpiry: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.RecordingsByNameAndExpiry),

  recordingsRefreshInterval: ['PVR.RecordingsRefreshInterval', 'minutes', 60],
  recordingsRefreshIntervalJitter: ['PVR.RecordingsRefreshIntervalJitterPercentage', 'percent', 30],
  recordingsRefreshDelayAfterUpdateAction: ['PVR.RecordingsRefreshDelayAfterUpdateAction', 'seconds', 60],
  recentRecordingsEnabled: ['PVR.RecentRecordingsEnabled', 'flag', false],
  recentRecordingsRefreshInterval: ['PVR.RecentRecordingsRefreshInterval', 'minutes', 5],
  quotaRefreshInterval: ['PVR.QuotaRefreshInterval', 'minutes', 0],
} as const;
