import { MediaSettings } from './getters/MediaSettings';
import { takeOutsideLayers } from './outsideLayers';
import { zvffConfig } from './ZVFF';

/**
 * How everybody reads the settings, as `mw.configuration`. Each back-office adapter makes its own, and may answer
 * some getters differently by a subclass. The getters stand in getters/, by subject.
 */
export class Configuration extends MediaSettings {
  get backOfficeCode() {
    return zvffConfig.getBackOfficeCode();
  }

  get selectableBackOffices() {
    return zvffConfig.getSelectableBackOffices();
  }

  get enabledBOSelection() {
    return this.tree.DemoFeatures.EnabledBOSelection;
  }

  get defaultBO() {
    return this.tree.DemoFeatures.DefaultBO;
  }

  setZvffProfile(tag: string): void {
    zvffConfig.setProfile(tag);
  }

  setBackOffice(code: string): Promise<void> {
    return zvffConfig.setBackOffice(code, takeOutsideLayers());
  }
}
