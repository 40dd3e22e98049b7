export enum KnownVarsValues {
  BOCode = 'BOCode',
  BuildTag = 'BuildTag',
  CountryCode = 'CountryCode',
  FillCredentials = 'FillCredentials',
  Language = 'Language',
  PlayerLogLevel = 'PlayerLogLevel',
  SelectableBO = 'SelectableBO',
  SelectablePaymentMethod = 'SelectablePaymentMethod',
}
