import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { loadCode } from '../../core/loadCode';
import { Storage } from '../../platform/asyncStorage';
import type { BuiltInLayers } from './builtInLayers';
import { builtInLayers, SCHEMA_VERSION } from './builtInLayers';
import { mergeLayer, readerOf, withDefaults } from './configTree';
import type { BaseConfig, ConfigLayer, ConfigTree, OperatorProfile, OverrideFile } from './layers';
import { device } from './settings/device';
import type { Setting, ValueOf } from './settings/setting';
import { signIn } from './settings/signIn';

const NO_BACK_OFFICES = [] as const;

export interface RemoteDefinitionRequest {
  readonly url: string;
  readonly tenant: string;
  readonly schemaVersion: string;
  /** In milliseconds. */
  readonly timeout: number;
}

/** The layers that come over the network. They are handed in, since those who fetch them read the configuration. */
export interface OutsideLayers {
  /** Nothing where the deployment has no such file. Rejects while it is out of reach. */
  getWebOverride(): Promise<unknown>;
  getRemoteDefinition(request: RemoteDefinitionRequest): Promise<unknown>;
}

/**
 * Builds the tree of settings from its layers, weakest first: defaults, use-profile, profile, feature entry, back
 * office, remote definition, branded and local override, the deployment's file, the developer's override. A tree is
 * never changed, only replaced, so whoever holds a section keeps a consistent one.
 */
export class ZVFF {
  private tree: ConfigTree = {};
  private baseConfig: BaseConfig;
  private currentProfileTag = '';
  private currentBackOfficeTag = '';
  private profile: OperatorProfile = {};
  private useProfile: OperatorProfile = {};
  private readonly devConfigStorage = new Storage('zvffDevConfigStorage');

  constructor(private readonly builtIn: BuiltInLayers = builtInLayers) {
    this.baseConfig = builtIn.baseConfig;
  }

  read<Line extends Setting>(setting: Line): ValueOf<Line> {
    return readerOf(setting)(this.tree);
  }

  /** Has only what some layer says: the defaults stay in the tables, since a start reads few of them. */
  getMergedLayers(): ConfigTree {
    return this.tree;
  }

  getConfig(): ConfigTree {
    return withDefaults(this.tree);
  }

  getEnvironmentConfig() {
    return this.read(signIn.environment);
  }

  getProfileName(): string {
    return this.currentProfileTag;
  }

  getBackOfficeCode(): string {
    return this.currentBackOfficeTag;
  }

  getSelectableBackOffices() {
    return this.read(device.enabledBOSelection) ? this.read(device.offeredBackOffices) : NO_BACK_OFFICES;
  }

  /** What a cast sender hands to its receiver, so that both select from the same profiles. */
  getChromecastZvfd(): BaseConfig {
    return this.baseConfig;
  }

  /** Takes effect at the next selection of a profile. */
  overrideBaseConfig(baseConfig: BaseConfig): void {
    this.baseConfig = baseConfig;
  }

  setProfile(tag: string): void {
    const { Profiles } = this.baseConfig;
    if (!Profiles) throw missing('Profiles node');
    const profile = Profiles[tag];
    if (!profile) throw missing(`Profile ${tag}`);

    this.currentProfileTag = tag;
    this.profile = profile;
    this.useProfile = Profiles[profile.UseProfile ?? ''] ?? {};
    this.rebuild();
  }

  /** When the remote definition fails, the code stays selected and the tree holds every other layer. */
  async setBackOffice(code: string, outside: OutsideLayers): Promise<void> {
    const backOffices = this.profile.BackOffices ?? this.useProfile.BackOffices;
    const backOffice = backOffices?.[code];
    if (!backOffice) throw missing(`Backoffice ${code}`);

    this.currentBackOfficeTag = code;
    this.rebuild(backOffices[backOffice.UseFeatures ?? ''], backOffice);
    const webOverride = await outside.getWebOverride();
    // The overrides come first as well as last, because they may say where the remote definition is.
    await this.applyConfigOverrides(webOverride);

    const { EnabledRemoteZVFD, PagoraURL: url, PagoraTenant: tenant } = this.getEnvironmentConfig();
    if (!EnabledRemoteZVFD || !url || !tenant) return;
    const timeout = this.read(signIn.httpRequestTimeout);
    this.applyConfig(
      await outside.getRemoteDefinition({ url, tenant, timeout, schemaVersion: this.getSchemaVersion() }),
    );
    await this.applyConfigOverrides(webOverride);
  }

  applyConfig(layer: unknown): void {
    this.tree = mergeLayer(this.tree, layer);
  }

  resetConfig(): void {
    this.tree = {};
  }

  getDevConfig(): Promise<unknown> {
    return this.devConfigStorage.get();
  }

  /** Takes effect at the next selection of a back office. */
  saveDevConfig(layer: object): Promise<void> {
    return this.devConfigStorage.save(layer);
  }

  private rebuild(...backOfficeLayers: (ConfigLayer | undefined)[]): void {
    this.resetConfig();
    for (const layer of [this.useProfile, this.profile, ...backOfficeLayers]) this.applyConfig(layer);
  }

  private async applyConfigOverrides(webOverride: unknown): Promise<void> {
    for (const layer of [...this.getEnabledOverrideFiles(), webOverride]) this.applyConfig(layer);
    const developerLayer = this.read(device.isEnabledZvfdOverride) ? await this.getDevConfig() : undefined;
    if (!developerLayer) return;
    const { layDeveloperLayer } = await loadCode(import('./developerLayer'));
    this.tree = layDeveloperLayer(this.tree, developerLayer);
  }

  private getEnabledOverrideFiles(): OverrideFile[] {
    return [this.builtIn.brandedLocalConfig, this.builtIn.localConfig].filter((file) => file.Enabled);
  }

  private getSchemaVersion(): string {
    return this.getEnabledOverrideFiles().reduce((version, file) => file.SchemaVersion ?? version, SCHEMA_VERSION);
  }
}

function missing(what: string): MWError {
  return new MWError(MWErrorType.ImproperConfiguration, `${what} is missing!`);
}

export const zvffConfig = new ZVFF();
