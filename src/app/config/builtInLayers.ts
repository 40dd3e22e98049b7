import type { BaseConfig, FeatureSelection, OverrideFile } from './layers';

/** The version of the section tree. The content service keeps one remote definition for each. */
export const SCHEMA_VERSION = '1.0';

export const builtInSelection: FeatureSelection = { Profile: 'Corandel', BackOffice: 'Prod' };

export interface BuiltInLayers {
  readonly baseConfig: BaseConfig;
  readonly brandedLocalConfig: OverrideFile;
  readonly localConfig: OverrideFile;
}

// The addresses belong to a deployment: its build sets them, or its override file does.
export const builtInLayers: BuiltInLayers = {
  baseConfig: {
    Profiles: {
      Corandel: {
        Avatars: { AvatarsEnabled: false },
        Playback: { TSTVType: 'RollingBuffer' },
        BackOffices: {
          Prod: {
            Environment: {
              EnabledRemoteZVFD: true,
              LocationServiceURL: import.meta.env.VITE_LOCATION_SERVICE_URL ?? '',
              PagoraURL: import.meta.env.VITE_PAGORA_URL ?? '',
              PagoraTenant: 'corandel',
            },
            ProfileSettings: { DefaultUILanguage: 'he' },
          },
          Preprod: {
            Environment: {
              EnabledRemoteZVFD: true,
              PagoraURL: import.meta.env.VITE_PREPROD_PAGORA_URL ?? '',
              PagoraTenant: 'corandel',
            },
            ProfileSettings: { DefaultUILanguage: 'he' },
          },
        },
      },
    },
  },
  brandedLocalConfig: { Enabled: false },
  localConfig: { Enabled: false, Environment: { EnabledRemoteZVFD: true, PagoraURL: '', PagoraTenant: '' } },
};
