import { BODependantFeatures } from '../core/backOfficeEvents';
import { ScriptedRecordingsAdapter } from './ScriptedRecordingsAdapter';

const FEATURES = [
  BODependantFeatures.LockedItemsHidden,
  BODependantFeatures.RecordingsByNameAndExpiry,
  BODependantFeatures.SeriesRecordedWithoutSeasons,
  BODependantFeatures.DetailsOnOnePage,
];

/** Shows a developer what the viewers of the second maker's back office see, over the records of the JSON one. */
export class ScriptedPellagonAdapter extends ScriptedRecordingsAdapter {
  override isFeatureSupported(feature: BODependantFeatures) {
    return FEATURES.includes(feature) || super.isFeatureSupported(feature);
  }
}
