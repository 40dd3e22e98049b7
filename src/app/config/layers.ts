import type { Setting, ValueOf } from './settings/setting';
import type { AllSettings } from './settings/settingTables';

export type Members = Readonly<Record<string, unknown>>;

/** Values by section and key, as in the operators' files. */
export type ConfigTree = Readonly<Record<string, Members>>;

type AnySetting = Extract<AllSettings[keyof AllSettings], Setting>;

type SectionOf<Path> = Path extends `${infer Section}.${string}` ? Section : Path;

/** What one setting adds to its section of a layer. */
type Entry<Path, Value> = Path extends `${string}.${infer Key}.${infer Member}`
  ? { readonly [Name in Key]?: { readonly [Name in Member]?: Value } }
  : Path extends `${string}.${infer Key}`
    ? { readonly [Name in Key]?: Value }
    : Partial<Value>;

type EntryIn<Section, Each extends Setting> = Each extends unknown
  ? SectionOf<Each[0]> extends Section
    ? Entry<Each[0], ValueOf<Each>>
    : never
  : never;

/** What one layer says. A key replaces the value beneath it whole, also where that is a record. */
export type ConfigLayer = {
  readonly [Section in SectionOf<AnySetting[0]>]?: EntryIn<Section, AnySetting>;
};

export interface BackOfficeEntry extends ConfigLayer {
  /** The code of another entry, which lies beneath this one. */
  readonly UseFeatures?: string;
}

export interface OperatorProfile extends ConfigLayer {
  /** The tag of another profile, which lies beneath this one. Only one level is followed. */
  readonly UseProfile?: string;
  readonly BackOffices?: Readonly<Record<string, BackOfficeEntry>>;
}

export interface BaseConfig {
  readonly Profiles?: Readonly<Record<string, OperatorProfile>>;
}

export interface OverrideFile extends ConfigLayer {
  readonly Enabled: boolean;
  readonly SchemaVersion?: string;
}

export interface FeatureSelection {
  readonly Profile: string;
  readonly BackOffice: string;
}
