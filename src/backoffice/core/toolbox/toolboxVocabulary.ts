export enum CustomParameterType {
  Type = 'Type',
  ContentType = 'ContentType',
  Network = 'Network',
}

export enum RemoteAssetTypes {
  /** An encoding that can be played. */
  Media = 'media',
}

export enum ToolboxDrmParameter {
  LicenseUrl = 'LA_URL',
  CertificateUrl = 'CA_URL',
  AssetId = 'assetId',
}

export enum ToolboxContentType {
  Dash = 'DASH',
  Hls = 'HLS',
  SmoothStreaming = 'SmoothStreaming',
  Url = 'URL',
  WebVTT = 'WebVTT',
}

export enum DrmType {
  Widevine = 'widevine',
  FairPlay = 'fairplay',
}

/** The members of a `DrmAsset`'s custom parameters. */
export enum ToolboxDrmAssetCustomParameter {
  AssetId = 'assetId',
  CertificateAuthorityUrl = 'certificateAuthorityUrl',
}
