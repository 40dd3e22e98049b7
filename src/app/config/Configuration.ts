import { BOType } from '../../backoffice/core/BOType';
import { DerivedSettings } from './getters/DerivedSettings';
import { takeOutsideLayers } from './outsideLayers';
import type { BaseConfig, ConfigLayer, ConfigTree } from './sections';
import { zvffConfig } from './ZVFF';

/**
 * How everybody reads the settings, as `mw.configuration`. Each back-office adapter makes its own, and may answer
 * some getters differently by a subclass. The getters stand in getters/, by subject.
 */
export class Configuration extends DerivedSettings {
  get zvffProfileName() {
    return zvffConfig.getProfileName();
  }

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

  get chromecastZvfd() {
    return zvffConfig.getChromecastZvfd();
  }

  get isEnabledZvfdOverride() {
    return this.tree.Debugging.EnabledZvfdOverride;
  }

  isPellagon(): boolean {
    return this.environment.BOType === BOType.Pellagon;
  }

  setZvffProfile(tag: string): void {
    zvffConfig.setProfile(tag);
  }

  setBackOffice(code: string): Promise<void> {
    return zvffConfig.setBackOffice(code, takeOutsideLayers());
  }

  overrideBaseConfig(baseConfig: BaseConfig): void {
    zvffConfig.overrideBaseConfig(baseConfig);
  }

  /** For the developer's editor. Everybody else asks a getter. */
  getConfig(): ConfigTree {
    return this.tree;
  }

  getDevConfig(): Promise<unknown> {
    return zvffConfig.getDevConfig();
  }

  saveDevConfig(layer: ConfigLayer): Promise<void> {
    return zvffConfig.saveDevConfig(layer);
  }

  /** Called at teardown, for a subclass that listens to something. This class has nothing to undo. */
  uninitialize(): void {}
}
