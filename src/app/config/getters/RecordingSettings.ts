/*
 * Gives the settings for network recordings, all from the PVR section and all unconverted: what
 * may be recorded, which guard times are offered and how often the lists and the quota are
 * refreshed. No getter looks at another, so the refresh times are answered even while
 * `isNPVREnabled` is false.
 */
import { FingerprintSettings } from './FingerprintSettings';

/** Network recordings. */
export abstract class RecordingSettings extends FingerprintSettings {
  /** The operator's switch alone. To offer a recording, ask `isNPVRPossible`. */
  get isNPVREnabled() {
    return this.tree.PVR.EnabledNPVR;
  }

  get enabledRecordingPastEvents() {
    return this.tree.PVR.EnabledRecordingPastEvents;
  }

  get ongoingRecordingsAreRecorded() {
    return this.tree.PVR.OngoingRecordingsAreRecorded;
  }

  get keepStatesOfRecordings() {
    return this.tree.PVR.KeepStatesOfRecordings;
  }

  get recentRecordingsEnabled() {
    return this.tree.PVR.RecentRecordingsEnabled;
  }

  get isKeepFromExpiringEnabled() {
    return this.tree.PVR.EnabledKeepFromExpiring;
  }

  get availableGuardTimes() {
    // This is the tree's own list. Sort or extend a copy, or later readers get the changed one.
    return this.tree.PVR.AvailableGuardTimes;
  }

  get recordingsRefreshInterval() {
    return this.tree.PVR.RecordingsRefreshInterval;
  }

  get recentRecordingsRefreshInterval() {
    return this.tree.PVR.RecentRecordingsRefreshInterval;
  }

  get quotaRefreshInterval() {
    return this.tree.PVR.QuotaRefreshInterval;
  }

  /** In percent. */
  get recordingsRefreshIntervalJitter() {
    // Only the percentage is given; applying it to `recordingsRefreshInterval` is left to the
    // caller.
    return this.tree.PVR.RecordingsRefreshIntervalJitterPercentage;
  }

  get recordingsRefreshDelayAfterUpdateAction() {
    return this.tree.PVR.RecordingsRefreshDelayAfterUpdateAction;
  }
}
