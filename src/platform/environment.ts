import type { KnownVarsValues } from './KnownVarsValues';

// Each is named in full: the bundler puts in only the variables that it can see.
const variables: Readonly<Record<KnownVarsValues, string | undefined>> = {
  BOCode: import.meta.env.VITE_BO_CODE,
  BuildTag: import.meta.env.VITE_BUILD_TAG,
  CountryCode: import.meta.env.VITE_COUNTRY_CODE,
  FillCredentials: import.meta.env.VITE_FILL_CREDENTIALS,
  Language: import.meta.env.VITE_LANGUAGE,
  PlayerLogLevel: import.meta.env.VITE_PLAYER_LOG_LEVEL,
  SelectableBO: import.meta.env.VITE_SELECTABLE_BO,
  SelectablePaymentMethod: import.meta.env.VITE_SELECTABLE_PAYMENT_METHOD,
};

/** The variables that were set for this build. An empty one counts as not set. */
export const environment = {
  get: (name: KnownVarsValues): string | undefined => variables[name] || undefined,
  getString: (name: KnownVarsValues, fallback = ''): string => variables[name] || fallback,
  getBoolean: (name: KnownVarsValues): boolean => variables[name] === 'true',
};

export const appVersion: string = import.meta.env.VITE_APP_VERSION ?? '0.0.0';
export const defaultBuildTag = import.meta.env.DEV ? 'development' : 'release';
