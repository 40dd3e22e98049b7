import type { BODependantFeatures } from '../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../backoffice/core/boProxy';
import type { MediaType } from '../../model/media/mediaTypes';
import { PCRatingConfiguration } from '../../model/parental/PCRatingConfiguration';
import type { PictureType } from '../../model/pictures/Picture';
import { readerOf } from './configTree';
import type { BaseConfig, ConfigTree } from './layers';
import { takeOutsideLayers } from './outsideLayers';
import type { SettingTable, ValueOf } from './settings/setting';
import type { AllSettings } from './settings/settingTables';
import { settingTables } from './settings/settingTables';
import { zvffConfig } from './ZVFF';

/** What `mw.configuration` answers for each line of the tables. */
type Answers = {
  readonly [Name in keyof AllSettings]: AllSettings[Name] extends (settings: never) => infer Value
    ? Value
    : ValueOf<AllSettings[Name]>;
};

// Not the prototype of a class: an engine works ten times as long to add so many getters to one that is in use.
const getters: object = Object.create(null);

function defineGetter(name: string, line: SettingTable[string]): void {
  let answer: ((settings: Configuration) => unknown) | undefined;
  Object.defineProperty(getters, name, {
    configurable: true,
    get(this: Configuration) {
      answer ??= answererOf(line);
      return answer(this);
    },
  });
}

function answererOf(line: SettingTable[string]): (settings: Configuration) => unknown {
  if (typeof line === 'function') return line;
  const read = readerOf(line);
  return () => read(zvffConfig.getMergedLayers());
}

for (const table of settingTables) {
  for (const name in table) {
    const line = table[name];
    if (line) defineGetter(name, line);
  }
}

/** Has a getter for each line of the tables. They are read for every tile at every render, so they copy nothing. */
function Settings() {}
Settings.prototype = Object.setPrototypeOf(getters, Object.prototype);

const NO_PICTURE_TYPES: readonly string[] = [];

/**
 * How everybody reads the settings, as `mw.configuration`. Each back-office adapter makes its own, and may answer
 * some getters differently by a subclass. The tables in settings/ say what there is.
 */
export class Configuration extends (Settings as unknown as new () => Answers) {
  private ratingSystemsInUse?: readonly PCRatingConfiguration[];

  /** Built at the first read and kept: a change of back office brings a new configuration object. */
  get supportedPCRatings(): readonly PCRatingConfiguration[] {
    this.ratingSystemsInUse ??= this.ratingSystems.map((system) => new PCRatingConfiguration(system));
    return this.ratingSystemsInUse;
  }

  get zvffProfileName() {
    return zvffConfig.getProfileName();
  }

  get backOfficeCode() {
    return zvffConfig.getBackOfficeCode();
  }

  get selectableBackOffices() {
    return zvffConfig.getSelectableBackOffices();
  }

  get chromecastZvfd() {
    return zvffConfig.getChromecastZvfd();
  }

  /** False while no back office is chosen. */
  isFeatureBOSupported(feature: BODependantFeatures): boolean {
    return boProxy.bo.isFeatureSupported(feature);
  }

  isDateFormatAvailable(format: string): boolean {
    return this.availableDateFormats.some(({ value }) => value === format);
  }

  isTimeFormatAvailable(format: string): boolean {
    return this.availableTimeFormats.some(({ value }) => value === format);
  }

  /** In the order in which they are tried. */
  getPictureTypes(mediaType: MediaType, pictureType: PictureType): readonly string[] {
    return this.pictureTypes[mediaType]?.[pictureType] ?? NO_PICTURE_TYPES;
  }

  /** For a back office that knows a telephone number to name. */
  shouldShowHowToSubscribe(): boolean {
    return false;
  }

  /** Empty where the back office names none. */
  getPhoneForActivity(_activity: 'channel_subscribe'): string {
    return '';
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
    return zvffConfig.getConfig();
  }

  getDevConfig(): Promise<unknown> {
    return zvffConfig.getDevConfig();
  }

  saveDevConfig(layer: object): Promise<void> {
    return zvffConfig.saveDevConfig(layer);
  }

  /** Called at teardown, for a subclass that listens to something. This class has nothing to undo. */
  uninitialize(): void {}
}
