/*
 * Hands out the Fingerprint section member by member, unconverted and without fallbacks. The
 * getters are independent: position, layout and times are answered even while `fingerprintEnabled`
 * is false, so the caller has to test that switch itself.
 */
import { PlaybackSettings } from './PlaybackSettings';

/** The label that names the viewer over the picture. */
export abstract class FingerprintSettings extends PlaybackSettings {
  get fingerprintEnabled() {
    return this.tree.Fingerprint.Enabled;
  }

  get fingerprintContentTypes() {
    return this.tree.Fingerprint.ContentTypes;
  }

  get fingerprintDisplayTimeMs() {
    return this.tree.Fingerprint.DisplayTimeMs;
  }

  get fingerprintFirstPosition() {
    return this.tree.Fingerprint.FirstPosition;
  }

  get fingerprintLabel() {
    return this.tree.Fingerprint.Label;
  }

  get fingerprintLabelFontSize() {
    return this.tree.Fingerprint.LabelFontSize;
  }

  get fingerprintLayout() {
    return this.tree.Fingerprint.Layout;
  }

  get fingerprintOffsetX() {
    return this.tree.Fingerprint.OffsetX;
  }

  get fingerprintOffsetY() {
    return this.tree.Fingerprint.OffsetY;
  }

  /**
   * The key names no unit, unlike DisplayTimeMs, and nothing is converted here.
   */
  get fingerprintRepeatTime() {
    return this.tree.Fingerprint.RepeatTime;
  }
}
